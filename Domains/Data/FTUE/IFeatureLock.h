#pragma once
#include "Domains/Data/FTUE/FeatureType.h"

// On a view that opens with its feature.
class IFeatureLock {
public:
    virtual ~IFeatureLock() = default;
    virtual ::FeatureType FeatureType() const = 0;
    virtual bool IsLocked() const = 0;
};
