#include "Domains/Items/GridDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Items/GridItemFactory.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "GridDataProvider";
static const std::string DefaultFullGridSource = "board";

// ---- adding and removing

void GridDataProvider::Place(GridItemPtr item, Int2 cell) {
    _freeCells.Remove(cell);
    _occupiedCells.Add(cell);
    item->Coordinates = cell;
    At(cell) = std::move(item);
    _isSetUp = true;
}

GridItemPtr GridDataProvider::TakeFrom(Int2 cell) {
    auto item = std::exchange(At(cell), nullptr);
    _occupiedCells.Remove(cell);
    _freeCells.Add(cell);
    std::erase(_itemsByOrder, item);
    return item;
}

void GridDataProvider::ClearGrid() {
    _items.fill(nullptr);
    _occupiedCells.Clear();
    _freeCells.Clear();
    for (int32_t i = 0; i < BoardCells::Size; ++i) _freeCells.Add(BoardCells::CellAt(i));
    _itemsByOrder.clear();
    _openCells.clear();
    _selectedItem = nullptr;
}

bool GridDataProvider::AddItemAt(Int2 coordinates, const ItemConfig* config, bool silent) {
    if (!config || !IsInsideGrid(coordinates)) return false;
    if (!IsFreeSpace(coordinates)) {
        if (IsGridFull()) FullGrid(DefaultFullGridSource);
        return false;
    }
    auto item = GridItemFactory::CreateGridItem(coordinates, *config);
    Place(item, coordinates);
    _itemsByOrder.push_back(item);
    if (!silent) ItemAdded(item, coordinates);
    return true;
}

bool GridDataProvider::SpawnItemAt(Int2 target, Int2 source, const ItemConfig* config, bool silent,
                                   bool allowOverride) {
    if (allowOverride && _spawnOverride && _spawnOverride->SpawnItemAt(target, source, config, silent, false))
        return true;
    if (!AddItemAt(target, config, true)) return false;
    if (!silent) ItemSpawned(GetItemAt(target), target, source);
    return true;
}

// The item leaves the wardrobe before the event fires, because tasks count the items in both places.
GridItemPtr GridDataProvider::SpawnStoredItemAt(Int2 target, Int2 source, StorageSaveData stored) {
    auto* config = _itemsDataProvider->GetItem(stored.ID);
    if (!config || !IsFreeSpace(target) || !_storageDataProvider->RemoveStorageItem(stored)) return nullptr;
    auto item = GridItemFactory::CreateGridItem(target, *config);
    item->LoadFromStorage(stored);
    item->SetTaskReadyStatus(stored.TaskReadyStatus);
    Place(item, target);
    _itemsByOrder.push_back(item);
    ItemSpawned(item, target, source);
    return item;
}

bool GridDataProvider::VerifyRoomToSpawn(int32_t neededSpace, const std::string& source) {
    if (!IsGridFull() && GridFreeCellsCount() >= neededSpace) return true;
    FullGrid(source);
    return false;
}

void GridDataProvider::FillGridWith(const ItemConfig* item, const std::vector<Int2>& excludeCoordinates) {
    for (auto cell : GetEmptyCells())
        if (std::ranges::find(excludeCoordinates, cell) == excludeCoordinates.end()) AddItemAt(cell, item, true);
}

std::shared_ptr<BoxGridItem> GridDataProvider::CreateBoxItem(const ItemConfig* item, Int2 coordinates) const {
    if (!item || !item->IsBoxItem()) return nullptr;
    return std::dynamic_pointer_cast<BoxGridItem>(GridItemFactory::CreateGridItem(coordinates, *item));
}

bool GridDataProvider::RemoveItemFrom(Int2 coordinates, bool silent) {
    if (!GetItemAt(coordinates)) return false;
    auto item = TakeFrom(coordinates);
    item->Unselect();
    if (item == _selectedItem) _selectedItem = nullptr;
    if (!silent) ItemRemoved(coordinates);
    return true;
}

// ---- moving

bool GridDataProvider::MoveItemTo(GridItemPtr item, Int2 target, bool silent) {
    if (!item || GetItemAt(item->Coordinates) != item || !IsFreeSpace(target)) return false;
    TakeFrom(item->Coordinates);
    Place(item, target);
    ReleaseItem(item);
    if (!silent) ItemMoved(item, target);
    return true;
}

void GridDataProvider::ResetItemCoordinates(GridItemPtr item) {
    if (item && GetItemAt(item->Coordinates) == item) ItemMoved(item, item->Coordinates);
}

void GridDataProvider::SwapItems(Int2 source, Int2 target) {
    auto dragged = GetItemAt(source), displaced = GetItemAt(target);
    if (source == target || !dragged || !displaced) return;
    TakeFrom(source);
    TakeFrom(target);
    Place(dragged, target);
    // At least the source is free. During a lesson, only the source is sure to take touches.
    Place(displaced, AreCellsRestricted() ? source : *GetNearestEmptyCell(target));
    dragged->SetDragged(false);
    for (auto& item : {dragged, displaced}) item->SetPreviouslyClicked(item == _selectedItem);
    ItemsSwapped(dragged, source, displaced, target);
}

void GridDataProvider::SelectItem(std::optional<Int2> coordinates, bool highlight) {
    if (coordinates && IsInsideGrid(*coordinates)) return SelectGridItem(GetItemAt(*coordinates), highlight);
    if (_selectedItem) _selectedItem->Unselect();
    _selectedItem = nullptr;
}

void GridDataProvider::SelectGridItem(GridItemPtr item, bool highlight) {
    if (_selectedItem && _selectedItem != item) _selectedItem->Unselect();
    _selectedItem = item;
    if (item && highlight) item->SetPreviouslyClicked(true); // the view shows the selection frame
    ItemSelected(item, highlight);
}

void GridDataProvider::ReleaseItem(GridItemPtr item) {
    if (!item || item->IsBoxItem()) return;
    item->SetPreviouslyClicked(item == _selectedItem);
    item->Release();
    ItemReleased(item);
}

// ---- merging

static int32_t ExtraItemsOf(const GridItemPtr& item) {
    auto caseItem = std::dynamic_pointer_cast<CaseGridItem>(item);
    return caseItem ? caseItem->BoostedExtraItems() : 0;
}

GridItemPtr GridDataProvider::TryMergeItemsAt(Int2 source, Int2 target) {
    if (source == target) return nullptr;
    auto dragged = GetItemAt(source), other = GetItemAt(target);
    if (!AreMergeableItems(dragged, other)) return nullptr;
    auto* next = _itemsDataProvider->TryMerge(&dragged->ConfigData(), &other->ConfigData());
    if (!next) return nullptr;
    TakeFrom(source);
    std::erase(_itemsByOrder, other);
    auto result = GridItemFactory::CreateGridItem(target, *next);
    if (auto caseItem = std::dynamic_pointer_cast<CaseGridItem>(result))
        caseItem->BoostItems(ExtraItemsOf(dragged) + ExtraItemsOf(other));
    Place(result, target);
    _itemsByOrder.push_back(result);
    if (_selectedItem == dragged || _selectedItem == other) {
        _selectedItem = result;
        result->SetPreviouslyClicked(true); // already selected, so the next tap uses it
    }
    ItemsMerged(source, target, result);
    return result;
}

GridItemPtr GridDataProvider::TryUpMergeItem(GridItemPtr item) {
    if (_mergesAndDragBlocked || !item || GetItemAt(item->Coordinates) != item) return nullptr;
    auto& config = item->ConfigData();
    auto* next = _itemsDataProvider->GetItemOfRankAndCollection(config.Rank + 1, config.ItemCollectionType);
    if (!next || config.ItemCollectionType == ItemCollectionType::GoodyBags) return nullptr;
    auto cell = item->Coordinates;
    RemoveItemFrom(cell, false);
    if (!AddItemAt(cell, next, false)) return nullptr;
    auto result = GetItemAt(cell);
    ItemsMerged(cell, cell, result);
    return result;
}

// ---- what the tasks need

// Marks another item for each client, and no more than they want.
static void MarkOne(const std::vector<GridItemPtr>& things, int32_t id, ItemTaskReadyStatus status) {
    GridItemPtr free;
    for (auto& item : things)
        if (item->Id() == id && (!free || item->TaskReadyStatus() < free->TaskReadyStatus())) free = item;
    if (free) free->SetTaskReadyStatus(status);
}

// Things in the wardrobe count, too.
ItemTaskReadyStatus GridDataProvider::StatusOf(const std::vector<int32_t>& itemIds) const {
    bool anyFound = false, allFound = true;
    for (auto id : itemIds) {
        auto found =
            CountItems(id) + std::ranges::count(_storageDataProvider->StorageItems(), id, &StorageSaveData::ID);
        anyFound |= found > 0;
        allFound &= found >= std::ranges::count(itemIds, id); // an id that is listed twice needs two items
    }
    if (!anyFound) return ItemTaskReadyStatus::NotReady;
    return allFound ? ItemTaskReadyStatus::Ready : ItemTaskReadyStatus::PartiallyReady;
}

void GridDataProvider::MarkNeededItemsGroup(const std::vector<int32_t>& itemIds) {
    bool clears = itemIds == std::vector<int32_t>{SpecialItemIds::NotNeededItemId};
    auto status = StatusOf(itemIds);
    if (status == ItemTaskReadyStatus::NotReady && !clears) return;
    _currentNeededItems = {status, itemIds};
    auto things = GetItems();
    std::erase_if(things, [](auto& item) { return item->IsBoxItem(); });
    if (clears)
        for (auto& item : things) item->SetTaskReadyStatus(status);
    else
        for (auto id : itemIds) MarkOne(things, id, status);
    ItemObserver::FireEvent<ItemEvent::ItemNeededGroup>(ItemNeededEventData{status, itemIds});
}

// ---- saving and loading

void GridDataProvider::LoadSavedData(BoardSaveData& record) {
    _record = &record;
    _isSetUp = false;
    _setAside.clear();
    ClearGrid();
}

void GridDataProvider::LoadItem(const GridItemSaveData& saved) {
    _isSetUp = true;
    auto* config = _itemsDataProvider->GetItem(saved.ID);
    Int2 cell{std::clamp(int32_t(saved.X), 0, Width - 1), std::clamp(int32_t(saved.Y), 0, Height - 1)};
    auto free = GetNearestEmptyCell(cell);
    if (!config || !free) {
        LogError(Format("Item %d stays in the save, because ", int(saved.ID)) +
                     (config ? "the board is full" : "the catalogue doesn't have it"),
                 LogTag);
        _setAside.push_back(saved);
        return;
    }
    auto item = GridItemFactory::CreateGridItem(*free, *config);
    item->Load(saved);
    Place(item, *free);
    _itemsByOrder.push_back(item);
    ItemAdded(item, *free);
}

void GridDataProvider::UpdateSavedData() {
    if (!_record || !_isSetUp) return;
    _record->ItemData.clear();
    for (auto& item : GetItems()) _record->ItemData.push_back(item->GetItemSaveData());
    _record->ItemData.insert(_record->ItemData.end(), _setAside.begin(), _setAside.end());
}
