#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// Told after every change that moved a balance.
class IBalanceUpdates {
public:
    virtual ~IBalanceUpdates() = default;
    Event<CurrencyType, int32_t> OnCurrencyUpdated;
};
