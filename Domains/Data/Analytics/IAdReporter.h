#pragma once
#include "platform/ads/IAds.h"

// Sends statistics about ads that the player has seen. There may be any number of reporters. When they are called, the
// totals in the player's history already include the ad.
class IAdReporter {
public:
    virtual ~IAdReporter() = default;
    virtual void ReportRevenue(const AdInfo& ad) = 0;
    // Reports an ad that the player has watched to its end.
    virtual void ReportWatched(MediationAdUnitType type, const std::string& placement) = 0;
};
