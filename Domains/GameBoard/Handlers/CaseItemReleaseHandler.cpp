#include "Domains/GameBoard/Handlers/CaseItemReleaseHandler.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Currency/CurrencyPopups.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Store/IStoresOffersManager.h"
#include "Domains/Data/UI/StandInHint.h"
#include "Domains/GameBoard/Utils/CaseTimeHint.h"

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

// Everything is checked first and energy paid last: nobody pays for nothing.
bool CaseItemReleaseHandler::TrySpawn(const std::shared_ptr<CaseGridItem>& item) {
    if (!GridDataProvider->VerifyRoomToSpawn(1, "board")) return false;
    item->HandleFirstSpawn(); // it begins to charge even without energy
    if (!HasEnergyFor(*item)) return OnOutOfEnergy(*item), false;
    bool wasEmpty = item->CurrentStatus() == Status::OutOfItems && item->BoostedExtraItems() < 1;
    auto id = item->PeekItemToSpawn();
    auto* given = id ? ItemsDataProvider->GetItem(*id) : nullptr;
    if (!given) return false;
    item->PopRandomItemToSpawn(); // before anybody hears of it: a lesson may fill the case anew
    Spawn(item, given, true);
    if (item->ConfigData().ItemDepartmentType != ItemDepartmentType::Currency)
        _userBalanceService->UpdateCurrency(CurrencyType::Energy, -1, false);
    item->FirstTimeSpawned = true;
    ItemObserver::FireEvent<ItemEvent::ItemCaseTap>(GridItemPtr(item));
    ItemObserver::FireEvent<ItemEvent::ItemSpawned>(given);
    OnSpawned(*item, wasEmpty);
    return true;
}

void CaseItemReleaseHandler::OnSpawned(CaseGridItem& item, bool wasEmpty) {
    SetUserProperty("total_generations", ++PlayerBehavior->History().GenerationsCount);
    if (item.AvailableSpawnCount() > 0 || wasEmpty) return;
    item.MarkAsEmpty();
    LogGameEvent("case_ooi",
                 {{"item_id", item.Id()}, {"charge_round", item.CurrentRound() + 2}, {"episode_number", Episode()}});
}

bool CaseItemReleaseHandler::HasEnergyFor(const CaseGridItem& item) {
    return item.ConfigData().ItemDepartmentType == ItemDepartmentType::Currency ||
           _currencyDataProvider->CanUseCurrency(CurrencyType::Energy, 1);
}

void CaseItemReleaseHandler::OnOutOfEnergy(const CaseGridItem& item) {
    CurrencyObserver::FireEvent<CurrencyEvent::CurrencyOutOf>(CurrencyType::Energy);
    for (auto* offers : Services::All<IOutOfResourceHandler>())
        if (offers->TryHandleOutOfEnergy()) return;
    if (ShowHintInPlaceOf(PopupType::OutOfEnergy, "NOT ENOUGH ENERGY", CaseTimeHint::PlaceOf(item))) return;
    _popupManager->PresentAbove(PopupType::OutOfEnergy, std::make_shared<OutOfEnergyPopupData>(true));
}

// ---- nothing left

// A lesson about it may begin at once; else there is an offer, or at least the time until the case gives again.
void CaseItemReleaseHandler::OnOutOfItems(const std::shared_ptr<CaseGridItem>& item) {
    auto& lessons = *FtueDataProvider;
    bool offers = CurrentEpisode->CurrentEpisodeId() > 1 && lessons.ActiveFtue().empty() &&
                  lessons.IsCompletedKey(IFtueDataProvider::RefilledFirstCaseKey);
    auto before = lessons.ActiveFtue();
    ItemObserver::FireEvent<ItemEvent::ItemCaseOutOfItems>(GridItemPtr(item));
    if (lessons.ActiveFtue() != before) return;
    if (offers) ShowEmptyCasePopup(item);
    else CaseTimeHint::ShowTimeOf(*item);
}

void CaseItemReleaseHandler::ShowEmptyCasePopup(const std::shared_ptr<CaseGridItem>& item) {
    if (_popupManager->IsPresentingPopupOfType(PopupType::EmptyCase)) return;
    auto collection = item->ConfigData().ItemCollectionType;
    for (auto* offers : Services::All<IOutOfResourceHandler>())
        if (collection != ItemCollectionType::None && offers->TryHandleOutOfItems(collection)) return;
    CaseTimeHint::ShowEmptyCasePopup(item);
}
