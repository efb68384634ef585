#pragma once
#include "Domains/Data/FTUE/FeatureType.h"

// The lock of a feature that isn't open yet.
class IFeatureLock {
public:
    virtual ~IFeatureLock() = default;
    virtual ::FeatureType FeatureType() const = 0;
    virtual bool IsLocked() const = 0;
};
