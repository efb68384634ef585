#pragma once
#include "platform/ads/IAds.h"

// Tells those who brought the player, and those who count, what ads he saw. None is needed. The totals stand in the
// player's history and count already what is told here.
class IAdReporter {
public:
    virtual ~IAdReporter() = default;
    virtual void ReportRevenue(const AdInfo& ad) = 0;
    virtual void ReportWatched(MediationAdUnitType type, const std::string& placement) = 0; // to its end
};
