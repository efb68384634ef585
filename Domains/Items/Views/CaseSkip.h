#pragma once
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/FTUE/ICaseSettings.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"

// Fills an empty case for gems. One place for the price, so that buttons take what they show.
class CaseSkip {
public:
    uint32_t PriceFor(const CaseGridItem& item) const;
    bool Pay(uint32_t price);   // false if there are too few gems
    static bool TryOfferGems(); // opens the shop, or an offer instead

private:
    Inject<ICaseSettings> _caseSettings;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
};
