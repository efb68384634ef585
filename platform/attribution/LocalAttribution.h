#pragma once
#include "platform/attribution/IAttribution.h"

// Nobody advertises desktops: what attribution.json in the data folder says, if it is there.
class LocalAttribution : public Service, public IAttribution {
public:
    std::optional<Attribution> GetAttribution() const override;
};
