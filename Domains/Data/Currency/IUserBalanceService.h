#pragma once
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Currency/IBalanceUpdates.h"

// The only way to change a balance. Balances never fall below zero, so check ICurrencyDataProvider::CanUseCurrency
// first.
class IUserBalanceService : public IBalanceUpdates {
public:
    // Adds a positive delta and spends a negative one. With a visual delay, the bar waits for the flight. The
    // parameters tell analytics the reason: see CurrencyKeys.
    virtual void UpdateCurrency(CurrencyType currency, int32_t delta, bool useVisualDelay,
                                const std::vector<AnalyticsParameter>& analytics = {}) = 0;
    void UpdateCurrency(CurrencyType currency, int32_t delta, bool useVisualDelay, const std::string& actionName,
                        const std::string& actionValue) {
        UpdateCurrency(currency, delta, useVisualDelay, {{actionName, actionValue}});
    }
};
