#pragma once
#include "engine/core/Record.h"

// One step of the piggy bank: how full it is and what it pays then.
struct PiggyBankSetting {
    int32_t Id = 0;
    int32_t StarCap = 0;  // stars from which it counts
    float Multiplier = 0; // coins for a star
    FIELDS(Id, StarCap, Multiplier)
    bool operator==(const PiggyBankSetting&) const = default;
};

class IPiggyBankTiers {
public:
    virtual ~IPiggyBankTiers() = default;
    virtual void Initialize(const std::vector<PiggyBankSetting>& settings) = 0; // each id once
};
