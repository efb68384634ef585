#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

class IUserBalanceService {
public:
    virtual ~IUserBalanceService() = default;
    // Adds, or spends when negative. With a visual delay the bar waits for the flight. The action tells analytics why.
    virtual void UpdateCurrency(CurrencyType currency, int32_t delta, bool useVisualDelay,
                                const std::string& actionName = {}, const std::string& actionValue = {}) = 0;
};
