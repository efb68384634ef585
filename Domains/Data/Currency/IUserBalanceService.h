#pragma once
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Currency/IBalanceUpdates.h"

// The only way to change a balance. It never falls below zero: ask ICurrencyDataProvider::CanUseCurrency before.
class IUserBalanceService : public IBalanceUpdates {
public:
    // Adds, or spends when negative. With a visual delay the bar waits for the flight. Analytics hear why: see
    // CurrencyKeys.
    virtual void UpdateCurrency(CurrencyType currency, int32_t delta, bool useVisualDelay,
                                const std::vector<AnalyticsParameter>& analytics = {}) = 0;
    void UpdateCurrency(CurrencyType currency, int32_t delta, bool useVisualDelay, const std::string& actionName,
                        const std::string& actionValue) {
        UpdateCurrency(currency, delta, useVisualDelay, {{actionName, actionValue}});
    }
};
