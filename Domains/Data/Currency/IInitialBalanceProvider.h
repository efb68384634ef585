#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// The balances of a new player.
class IInitialBalanceProvider {
public:
    virtual ~IInitialBalanceProvider() = default;
    virtual std::optional<uint32_t> GetInitialBalanceForCurrency(CurrencyType currency) const = 0;
};
