#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// What a new player starts with.
class IInitialBalanceProvider {
public:
    virtual ~IInitialBalanceProvider() = default;
    virtual std::optional<uint32_t> GetInitialBalanceForCurrency(CurrencyType currency) const = 0;
};
