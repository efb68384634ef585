#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// Analytics that add up what a player earns and spends.
class ICurrencyUpdateHandler {
public:
    virtual ~ICurrencyUpdateHandler() = default;
    virtual void InitUpdateHandler() = 0; // from now on it follows CurrencyEvent::ReportUpdate
    virtual void HandleCurrencyUpdate(CurrencyType currency, int32_t delta) = 0;
};
