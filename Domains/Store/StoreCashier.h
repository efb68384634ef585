#pragma once
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Store/StoreContents.h"

// Takes coins and gems for things that the store sells.
class StoreCashier : public Service {
public:
    bool TryPay(CurrencyType currency, uint32_t price, const std::string& offer, const std::string& action);
    void ReportSale(const std::string& offer, const std::string& currency, uint32_t price) const;
    // Returns the bag's contents, which are already paid out. Empty if there are too few coins.
    std::vector<ItemRewardData> TryBuyGoodyBag(const GoodyBagOfferPricingSetting& bag);

private:
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
    Inject<IItemsRewardsController> _rewards;
    Inject<StoreContents> _contents;
};
