#pragma once
#include "engine/core/Record.h"

// One tier of the piggy bank.
struct PiggyBankSetting {
    int32_t Id = 0;
    int32_t StarCap = 0;  // the tier starts at this number of stars
    float Multiplier = 0; // coins for each star
    FIELDS(Id, StarCap, Multiplier)
    bool operator==(const PiggyBankSetting&) const = default;
};

class IPiggyBankTiers {
public:
    virtual ~IPiggyBankTiers() = default;
    virtual void Initialize(const std::vector<PiggyBankSetting>& settings) = 0; // ids must be unique
};
