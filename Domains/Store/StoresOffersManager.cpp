#include "Domains/Store/StoresOffersManager.h"
#include "Domains/Data/Store/IStoresOffersManager.h"

static bool OfferTakes(bool (IOutOfResourceHandler::*event)()) {
    auto offers = Services::All<IOutOfResourceHandler>();
    return std::ranges::any_of(offers, [=](auto* offer) { return (offer->*event)(); });
}

bool StoresOffersManager::CanOpenStoreWithTrigger(StoreOpeningType trigger) const {
    static constexpr int32_t VisitsForItemsADay = 1;
    if (!_ftueDataProvider->FinishedTutorial() || !_ftueDataProvider->ActiveFtue().empty()) return false;
    if (!_store->HasSaved() || _popupManager->IsPresentingPopupOfType(PopupType::Store)) return false;
    switch (trigger) {
    case StoreOpeningType::OOC: return !OfferTakes(&IOutOfResourceHandler::TryHandleOutOfCoins);
    case StoreOpeningType::OOG: return !OfferTakes(&IOutOfResourceHandler::TryHandleOutOfGems);
    case StoreOpeningType::OOI: return _store->Saved().DailyStoreCaps.OOI < VisitsForItemsADay;
    default: return true;
    }
}

bool StoresOffersManager::TryPresentStoreWithData(std::shared_ptr<StorePopupData> data) {
    if (!data) return false;
    if (!CanOpenStoreWithTrigger(data->TriggerType)) {
        LogInfo("Store popup open is not allowed at the moment", "StoresOffersManager");
        return false;
    }
    _popupManager->PresentPopup(PopupType::Store, std::move(data), -1, PopupPresentationMode::AdditiveSingle);
    return true;
}
