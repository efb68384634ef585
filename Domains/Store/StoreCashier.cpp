#include "Domains/Store/StoreCashier.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Currency/CurrencyKeys.h"

bool StoreCashier::TryPay(CurrencyType currency, uint32_t price, const std::string& offer, const std::string& action) {
    if (!_currencyDataProvider->CanUseCurrency(currency, price)) return false;
    if (price)
        _userBalanceService->UpdateCurrency(currency, -int32_t(price), false, CurrencyKeys::AnalyticsActionKey, action);
    ReportSale(offer, StringUtils::ToLower(EnumTableOf<CurrencyType>().ByValue(int32_t(currency))->Name), price);
    return true;
}

void StoreCashier::ReportSale(const std::string& offer, const std::string& currency, uint32_t price) const {
    LogGameEvent("SC_purchase", {{"offer", offer}, {"currency", currency}, {"cost", int64_t(price)}},
                 AnalyticsHandlerType::Mixpanel);
}

std::vector<ItemRewardData> StoreCashier::TryBuyGoodyBag(const GoodyBagOfferPricingSetting& bag) {
    auto things = _contents->DrawGoodyBag(bag.OfferId);
    if (!bag.CoinsCost || things.empty()) return {};
    if (!TryPay(CurrencyType::Coins, *bag.CoinsCost, bag.OfferName, "purchase_goody_bag")) return {};
    StoreObserver::FireEvent<StoreEvent::StoreCapsReset>();
    for (auto& thing : things) _rewards->CollectReward(thing, {}, bag.OfferName, RewardPart::DataOnly);
    return things;
}
