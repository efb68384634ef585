#pragma once
#include "Domains/Data/Currency/EnergyBarSetting.h"

class IEnergyBarConfiguration {
public:
    virtual ~IEnergyBarConfiguration() = default;
    virtual const ::EnergyBarSetting& EnergyBarSetting() const = 0; // all zero without a configuration
};
