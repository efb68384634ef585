#pragma once
#include "Domains/Data/Core/TimerData.h"

ENUM(CurrencyType, Coins, Gems, Energy, Xp)

struct CurrencyBalanceData {
    std::map<CurrencyType, Protected<uint32_t>> CurrenciesBalance;
    Shared<TimerData> ActiveEnergyTimer; // refills energy
    Shared<TimerData> ActiveUnlimitedEnergyTimer;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(CurrenciesBalance, ActiveEnergyTimer, ActiveUnlimitedEnergyTimer, PlayerId AS("pid"),
           UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const CurrencyBalanceData&) const = default;
};
