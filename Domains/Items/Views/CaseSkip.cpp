#include "Domains/Items/Views/CaseSkip.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/IStoreViewState.h"

uint32_t CaseSkip::PriceFor(const CaseGridItem& item) const {
    return uint32_t(_caseSettings->CaseDifficultyConfig().SkipPriceFactor * float(item.PriceToSkip()));
}
bool CaseSkip::Pay(uint32_t price) {
    if (price > 0 && !_currencyDataProvider->CanUseCurrency(CurrencyType::Gems, price)) return false;
    _userBalanceService->UpdateCurrency(CurrencyType::Gems, -int32_t(price), false, CurrencyKeys::AnalyticsActionKey,
                                        "skip_case_timer");
    return true;
}
bool CaseSkip::TryOfferGems() {
    auto shop = std::make_shared<StorePopupData>(StoreOpeningType::OOG, "board");
    return Inject<IStoreViewState>()->TryPresentStoreWithData(shop) ||
           Inject<IPopupManager>()->IsPresentingPopupOfType(PopupType::PersonalOffer);
}
