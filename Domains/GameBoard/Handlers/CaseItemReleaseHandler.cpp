#include "Domains/GameBoard/Handlers/CaseItemReleaseHandler.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Currency/CurrencyPopups.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/ItemPopups.h"
#include "Domains/Data/Store/IStoresOffersManager.h"
#include "Domains/Data/UI/Hints.h"

using Status = ItemCaseChargingStatus;

bool CaseItemReleaseHandler::ActivateItem(const GridItemPtr& item) {
    auto tapped = std::static_pointer_cast<CaseGridItem>(item);
    if (!tapped->PreviouslyClicked() || tapped->SpawnsBlocked) return false;
    bool isEmpty = tapped->CurrentStatus() == Status::OutOfItems;
    if ((tapped->CurrentMaxOutput() > 0 && !isEmpty) || tapped->BoostedExtraItems() > 0) return TrySpawn(tapped);
    if (isEmpty) OnOutOfItems(tapped);
    return false;
}

// ---- giving an item

// Checks everything first and takes the energy last, so that nobody pays for nothing.
bool CaseItemReleaseHandler::TrySpawn(const std::shared_ptr<CaseGridItem>& item) {
    if (!GridDataProvider->VerifyRoomToSpawn(1, "board")) return false;
    item->HandleFirstSpawn(); // the case begins to charge even without energy
    bool costsEnergy = item->ConfigData().ItemDepartmentType != ItemDepartmentType::Currency;
    if (costsEnergy && !_currencyDataProvider->CanUseCurrency(CurrencyType::Energy, 1)) {
        OnOutOfEnergy();
        return false;
    }
    auto* given = SpawnNextItem(*item, true);
    if (!given) return false;
    if (costsEnergy) _userBalanceService->UpdateCurrency(CurrencyType::Energy, -1, false);
    ItemObserver::FireEvent<ItemEvent::ItemCaseTap>(GridItemPtr(item));
    ItemObserver::FireEvent<ItemEvent::ItemSpawned>(given);
    OnSpawned(*item);
    return true;
}

void CaseItemReleaseHandler::OnSpawned(CaseGridItem& item) {
    SetUserProperty("total_generations", ++PlayerBehavior->History().GenerationsCount);
    if (item.AvailableSpawnCount() > 0) return;
    item.MarkAsEmpty();
    LogGameEvent("case_ooi",
                 {{"item_id", item.Id()}, {"charge_round", item.CurrentRound() + 2}, {"episode_number", Episode()}});
}

void CaseItemReleaseHandler::OnOutOfEnergy() {
    CurrencyObserver::FireEvent<CurrencyEvent::CurrencyOutOf>(CurrencyType::Energy);
    for (auto* offers : Services::All<IOutOfResourceHandler>())
        if (offers->TryHandleOutOfEnergy()) return;
    _popupManager->PresentAbove(PopupType::OutOfEnergy, std::make_shared<OutOfEnergyPopupData>(true));
}

// ---- an empty case

// A lesson about empty cases may begin at once. Otherwise, players get an offer to refill the case, or at least see how
// long it takes.
void CaseItemReleaseHandler::OnOutOfItems(const std::shared_ptr<CaseGridItem>& item) {
    auto& lessons = *FtueDataProvider;
    bool offers = CurrentEpisode->CurrentEpisodeId() > 1 && lessons.ActiveFtue().empty() &&
                  lessons.IsCompletedKey(IFtueDataProvider::RefilledFirstCaseKey);
    auto before = lessons.ActiveFtue();
    ItemObserver::FireEvent<ItemEvent::ItemCaseOutOfItems>(GridItemPtr(item));
    if (lessons.ActiveFtue() != before) return;
    if (offers) ShowEmptyCasePopup(item);
    else ShowTimeLeft(*item);
}

void CaseItemReleaseHandler::ShowTimeLeft(const CaseGridItem& item) {
    auto time = TimeUtils::FormatSecondsToTimeString(std::ceil(item.CurrentTime()));
    for (auto* board : Services::All<IGridViewDataProvider>())
        ShowTextHint(time, board->GetAdjustedWorldPosition(item.Coordinates));
}

void CaseItemReleaseHandler::ShowEmptyCasePopup(const std::shared_ptr<CaseGridItem>& item) {
    if (_popupManager->IsPresentingPopupOfType(PopupType::EmptyCase)) return;
    auto collection = item->ConfigData().ItemCollectionType;
    for (auto* offers : Services::All<IOutOfResourceHandler>())
        if (collection != ItemCollectionType::None && offers->TryHandleOutOfItems(collection)) return;
    _popupManager->PresentAbove(PopupType::EmptyCase, std::make_shared<EmptyCasePopupData>(item));
}
