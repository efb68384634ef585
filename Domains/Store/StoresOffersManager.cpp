#include "Domains/Store/StoresOffersManager.h"
#include "Domains/Data/Sketchbook/SketchbookEvent.h"
#include "Domains/Store/Offers/OfferService.h"

void StoresOffersManager::Start() {
    SketchbookObserver::AddListener<SketchbookEvent::SketchbookBuySketch>(
        this,
        [this](const SketchBookSettings& sketch) { TryHandle({OfferTriggerType::SketchBought, sketch.SketchId}); });
    Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool isOpen) {
        if (!isOpen && type == PopupType::Store) TryHandle({OfferTriggerType::StoreClosed});
        if (!isOpen && type == PopupType::Calendar) TryHandle({OfferTriggerType::RewardCalendarClosed});
    });
}

bool StoresOffersManager::AwaitsPictures(OfferTriggerType moment) {
    auto kinds = Services::All<BaseOfferService>();
    return std::ranges::any_of(kinds, [&](auto* offers) { return offers->AwaitsPictures(moment); });
}

// On a slow line, players are on the board before the pictures of new offers.
Task<> StoresOffersManager::HandleWithPictures(OfferTrigger trigger) const {
    while (AwaitsPictures(trigger.Type)) co_await NextFrame();
    TryHandle(trigger);
}

bool StoresOffersManager::TryHandle(OfferTrigger trigger) const {
    if (AwaitsPictures(trigger.Type)) {
        HandleWithPictures(trigger).Forget();
        return false;
    }
    auto kinds = Services::All<BaseOfferService>();
    return std::ranges::any_of(kinds, [&](auto* offers) { return offers->TryHandleOfferWithTrigger(trigger); });
}

bool StoresOffersManager::CanOpenStoreWithTrigger(StoreOpeningType trigger) const {
    static constexpr int32_t VisitsForItemsADay = 1;
    if (!_ftueDataProvider->FinishedTutorial() || !_ftueDataProvider->ActiveFtue().empty()) return false;
    if (!_store->HasSaved() || _popupManager->IsPresentingPopupOfType(PopupType::Store)) return false;
    switch (trigger) {
    case StoreOpeningType::OOC: return !TryHandle({OfferTriggerType::OutOfCoins});
    case StoreOpeningType::OOG: return !TryHandle({OfferTriggerType::OutOfGems});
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
    _popupManager->PresentAbove(PopupType::Store, std::move(data));
    return true;
}
