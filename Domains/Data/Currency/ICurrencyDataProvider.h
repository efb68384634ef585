#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// How much the player has. Only IUserBalanceService changes it.
class ICurrencyDataProvider {
public:
    virtual ~ICurrencyDataProvider() = default;
    virtual uint32_t GetCurrencyAmount(CurrencyType currency) const = 0;
    virtual bool CanUseCurrency(CurrencyType currency, uint32_t amount) const = 0; // free while it is unlimited
    virtual bool IsCurrencyUseUnlimited(CurrencyType currency) const = 0;

    // Energy comes back by itself up to its maximum; gifts and purchases may go beyond.
    virtual bool IsCurrencyAtMaxValue(CurrencyType currency) const = 0;
    virtual uint32_t GetCurrencyMaxValue(CurrencyType currency) const = 0;
    virtual uint32_t GetCurrencyChargeSeconds(CurrencyType currency) const = 0; // 0: it does not come back
    virtual uint32_t GetCurrencyAmountPerCharge(CurrencyType currency) const = 0;
};
