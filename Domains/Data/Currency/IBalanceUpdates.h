#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// Fires after every real change of a balance.
class IBalanceUpdates {
public:
    virtual ~IBalanceUpdates() = default;
    Event<CurrencyType, int32_t> OnCurrencyUpdated;
};
