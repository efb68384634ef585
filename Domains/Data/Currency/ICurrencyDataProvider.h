#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// How much the player has. Only IUserBalanceService changes it.
class ICurrencyDataProvider {
public:
    virtual ~ICurrencyDataProvider() = default;
    virtual uint32_t GetCurrencyAmount(CurrencyType currency) const = 0;
    // Returns true while the currency is unlimited, too.
    virtual bool CanUseCurrency(CurrencyType currency, uint32_t amount) const = 0;
    virtual bool IsCurrencyUseUnlimited(CurrencyType currency) const = 0;

    // Energy recharges up to its maximum. Gifts and purchases may exceed it.
    virtual bool IsCurrencyAtMaxValue(CurrencyType currency) const = 0;
    virtual uint32_t GetCurrencyMaxValue(CurrencyType currency) const = 0;
    virtual uint32_t GetCurrencyChargeSeconds(CurrencyType currency) const = 0; // 0: no recharging
    virtual uint32_t GetCurrencyAmountPerCharge(CurrencyType currency) const = 0;
};
