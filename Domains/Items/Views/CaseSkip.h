#pragma once
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/FTUE/ICaseSettings.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"

// Filling an empty case for gems. What a button shows and what it takes is the same price.
class CaseSkip {
public:
    uint32_t PriceFor(const CaseGridItem& item) const;
    bool Pay(uint32_t price);   // false: the player has not enough
    static bool TryOfferGems(); // the shop, or an offer in its place

private:
    Inject<ICaseSettings> _caseSettings;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
};
