#pragma once
#include "platform/attribution/IAttribution.h"

// Reads attribution.json in the data folder, if it exists. No ad network reports installations on desktops.
class LocalAttribution : public Service, public IAttribution {
public:
    std::optional<Attribution> GetAttribution() const override;
};
