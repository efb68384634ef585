#include "Domains/Storage/StorageController.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Events/StorageEvent.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"

// Before this episode, cases can't be stored, because the first lessons need them on the board.
static constexpr int32_t MinEpisodeForStorage = 3;
static constexpr const char* Source = "wdb";

void StorageController::Start() {
    InputObserver::AddListener<InputEvent::Drag>(this, &StorageController::OnDrag);
    InputObserver::AddListener<InputEvent::Release>(this, &StorageController::OnRelease);
}

// ---- the finger

GridItemPtr StorageController::DraggedItem() const {
    auto item = _gridDataProvider->SelectedItem();
    return item && item->Dragged() ? item : nullptr;
}

void StorageController::OnDrag(const InputDragData& drag) {
    auto item = DraggedItem();
    if (!item) return;
    if (drag.InStorage && TutorialFlags::StopWardrobe) return _gridController->CancelDragAndRelease(item, false);
    StorageObserver::FireEvent<StorageEvent::StorageDoorToggle>(drag.InStorage);
}

void StorageController::OnRelease(const InputReleaseData& release) {
    auto item = release.InStorage ? DraggedItem() : nullptr;
    if (!item) return;
    StorageObserver::FireEvent<StorageEvent::StorageDoorToggle>(false);
    if (!TutorialFlags::StopWardrobe && PutInsideStorage(item)) {
        _gridDataProvider->SelectItem({}, false);
        return ItemObserver::FireEvent<ItemEvent::ItemTap>(GridItemPtr());
    }
    StorageObserver::FireEvent<StorageEvent::StorageAnimateTitle>();
    _gridController->TriggerFullBoard(false, Source);
    _gridController->CancelDragAndRelease(item, false);
}

// ---- in and out

bool StorageController::MayStore(const GridItemPtr& item) const {
    if (!item || item->IsBoxItem()) return false;
    bool isCase = dynamic_cast<const CaseItemConfig*>(_itemsDataProvider->GetItem(item->Id()));
    if (isCase && _currentEpisode->CurrentEpisodeId() < MinEpisodeForStorage) return false;
    return std::ranges::none_of(Services::All<IStorageDoor>(), &IStorageDoor::IsLocked);
}

void StorageController::Report(const char* name, const GridItemPtr& item) const {
    std::vector<AnalyticsParameter> parameters = {{"episode_number", _currentEpisode->CurrentEpisodeId()}};
    if (item) parameters.push_back({"item_id", item->Id()});
    parameters.push_back({"wdb_items", _storageDataProvider->ItemsInStorage()});
    parameters.push_back({"wdb_free_tiles", _storageDataProvider->AvailableStorage()});
    LogGameEvent(name, parameters);
}

bool StorageController::PutInsideStorage(const GridItemPtr& item) {
    if (!MayStore(item)) return false;
    if (_storageDataProvider->AvailableStorage() < 1) {
        StorageObserver::FireEvent<StorageEvent::StorageFull>();
        return false;
    }
    Report("wardrobe_item_added", item);
    _storageDataProvider->AddStorageItem(item->GetStorageSaveData());
    _gridDataProvider->RemoveItemFrom(item->Coordinates);
    StorageObserver::FireEvent<StorageEvent::StorageItemAdded>(item->Id());
    if (_storageDataProvider->AvailableStorage() < 1) Report("full_wardrobe", nullptr);
    _playerProgress->SaveProgress(SavePriority::Low, "Storage item added");
    return true;
}

GridItemPtr StorageController::TryRestoreGridItemFromStorage(const StorageSaveData& stored, std::optional<Int2> cell) {
    if (auto free = _gridDataProvider->GetEmptyCells(); !cell && !free.empty())
        cell = EnumerableExtensions::RandomItem(free);
    if (!cell) return nullptr;
    auto views = Services::All<IGridViewDataProvider>();
    Int2 source = *cell;
    if (!views.empty())
        source = views.front()->GetCoordinatesFromWorldPosition(_inputService->CurrentInputWorldPosition());
    auto item = _gridDataProvider->SpawnStoredItemAt(*cell, source, stored);
    if (!item) return nullptr;
    _playerProgress->SaveProgress(SavePriority::Low, "Storage item removed");
    return item;
}

GridItemPtr StorageController::TryMergeStorageItemWith(const StorageSaveData& stored, const GridItemPtr& item) {
    if (!item || item->Id() != stored.ID) return nullptr;
    auto merged = _gridDataProvider->TryUpMergeItem(item);
    if (!merged) return nullptr;
    _storageDataProvider->RemoveStorageItem(stored);
    _playerProgress->SaveProgress(SavePriority::Low, "Storage item removed");
    return merged;
}

GridItemPtr StorageController::TrySwapStorageWithGridItemAt(const StorageSaveData& stored, const GridItemPtr& item) {
    if (!item) return nullptr;
    Int2 cell = item->Coordinates;
    return PutInsideStorage(item) ? TryRestoreGridItemFromStorage(stored, cell) : nullptr;
}

// ---- more places

uint32_t StorageController::PriceOf(const WardrobeSlotSetting& offer) const {
    int32_t step = _configuration->WardrobeSlotIncreaseCount();
    double factor = double(_configuration->WardrobeSlotPriceModifier());
    int32_t place = _storageDataProvider->MaxStorageCapacity() - _configuration->MaxWardrobeSlots() + 1;
    if (step <= 0 || factor <= 1 || place <= step) return offer.CoinCost;
    return uint32_t(std::ceil(std::pow(factor, (place + step - 1) / step - 1) * offer.CoinCost));
}

bool StorageController::TryBuy(const WardrobeSlotSetting& offer) {
    auto price = PriceOf(offer);
    if (!_currencyDataProvider->CanUseCurrency(CurrencyType::Coins, price)) return false;
    LogGameEvent("purchased_wdb_slots",
                 {{"episode_number", _currentEpisode->CurrentEpisodeId()}, {"slot_offer_id", offer.OfferId}});
    LogGameEvent("SC_purchase",
                 {{"offer", "wdb_slot_" + std::to_string(offer.OfferId)}, {"currency", "coins"}, {"cost", price}},
                 AnalyticsHandlerType::Mixpanel);
    _userBalanceService->UpdateCurrency(CurrencyType::Coins, -int32_t(price), false, CurrencyKeys::AnalyticsActionKey,
                                        "storage");
    _storageDataProvider->SetMaxStorageCapacity(_storageDataProvider->MaxStorageCapacity() + offer.OfferAmount);
    for (auto gift : {offer.ItemSlotA, offer.ItemSlotB})
        if (gift) ItemObserver::FireEvent<ItemEvent::ItemGiftAdded>(*gift);
    StorageObserver::FireEvent<StorageEvent::StorageUpdate>();
    _playerProgress->SaveProgress(SavePriority::High, "Add Storage Slot");
    return true;
}
