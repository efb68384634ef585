#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

class ICurrencyDataProvider {
public:
    virtual ~ICurrencyDataProvider() = default;
    virtual bool CanUseCurrency(CurrencyType currency, uint32_t amount) const = 0; // free while it is unlimited
};
