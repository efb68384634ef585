// Reacts to changes of the rules and to requests from other features. Each change becomes one call of the view.
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Currency/CurrencyUtils.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/GameBoard/GridController.h"

// ---- events of the rules

void GridController::FollowTheRules() {
    // Only the drawing depends on the view. The item counts as discovered even when there is none.
    Listen(_gridDataProvider->ItemAdded, [this](const GridItemPtr& item, Int2 cell) {
        AddToDiscovered(item->ConfigData());
        if (_gridView) _gridView->AddViewFor(item, cell);
    });
    Listen(_gridDataProvider->ItemRemoved, [this](Int2 cell) {
        if (_gridView) _gridView->RemoveViewAt(cell, true);
    });
    // The view is told first, so that listeners of ItemMoved run after it has got its call. They
    // hear of the move without a view too.
    Listen(_gridDataProvider->ItemMoved, [this](const GridItemPtr& item, Int2 cell) {
        if (_gridView) _gridView->MoveItemTo(item, cell, {});
        ItemObserver::FireEvent<ItemEvent::ItemMoved>(item);
    });
    Listen(_gridDataProvider->ItemsSwapped,
           [this](const GridItemPtr& dragged, Int2 draggedFrom, const GridItemPtr& displaced, Int2 displacedFrom) {
               if (_gridView) _gridView->SwapViews(dragged, draggedFrom, displaced, displacedFrom);
           });
    Listen(_gridDataProvider->ItemSpawned, &GridController::OnItemSpawned);
    Listen(_gridDataProvider->ItemsMerged, &GridController::OnItemsMerged);
    Listen(_gridDataProvider->FullGrid, &GridController::OnFullGrid);
    Listen(_gridDataProvider->ItemsReorganized, &GridController::OnItemsReorganized);
}

// Changed balances are saved anyway. But players can merge and tidy up for an hour without changing a balance.
void GridController::KeepBoardSaved() {
    // The lambda takes arguments of any number and type and ignores them, so it fits all these
    // signals. FullGrid isn't followed here, because its handler only reports and shows something.
    auto save = [this](auto&&...) { _playerProgress->SaveProgress(SavePriority::Low, "Board Update", true); };
    Listen(_gridDataProvider->ItemAdded, save);
    Listen(_gridDataProvider->ItemRemoved, save);
    Listen(_gridDataProvider->ItemMoved, save);
    Listen(_gridDataProvider->ItemsSwapped, save);
    Listen(_gridDataProvider->ItemSpawned, save);
    Listen(_gridDataProvider->ItemsMerged, save);
    Listen(_gridDataProvider->ItemsReorganized, save);
}

static void ReportFull(const std::string& event, bool isLocked) { LogGameEvent(event, {{"is_locked", isLocked}}); }

// The order in the condition matters: SpawnViewFor() does the work, and only if it succeeds is the
// grid checked. If the item takes the last free cell and a merge is still possible, "full_grid" is
// logged with is_locked false, and that is all. If no merge is left, is_locked is true and
// BoardLocked fires as well.
void GridController::OnItemSpawned(const GridItemPtr& item, Int2 cell, Int2 source) {
    AddToDiscovered(item->ConfigData());
    if (!_gridView || !_gridView->SpawnViewFor(item, cell, source) || !_gridDataProvider->IsGridFull()) return;
    bool isLocked = !_gridDataProvider->AreAnyMergesAvailable();
    ReportFull("full_grid", isLocked);
    if (isLocked) BoardObserver::FireEvent(BoardEvent::BoardLocked);
}

void GridController::OnItemsMerged(Int2 source, Int2 target, const GridItemPtr& result) {
    AddToDiscovered(result->ConfigData());
    if (_gridView) _gridView->MergeItems(source, target, result);
}

// Unlike OnItemSpawned(), this doesn't fire BoardLocked, even if no merge is left. The state only
// goes into the log.
void GridController::OnFullGrid(const std::string& source) {
    if (!_gridView) return;
    ReportFull("full_board", !_gridDataProvider->AreAnyMergesAvailable());
    _gridView->TriggerFullBoard(true, source);
}

// ---- requests from other features

void GridController::FollowCommands() {
    ItemObserver::AddListener<ItemEvent::ItemUnmerge>(this, &GridController::OnItemUnmerge);
    ItemObserver::AddListener<ItemEvent::ItemSold>(this, &GridController::OnItemSold);
    ItemObserver::AddListener<ItemEvent::ItemSoldUndo>(this, &GridController::OnItemSoldUndo);
    ItemObserver::AddListener<ItemEvent::ItemsTidyUpRequest>(this, &GridController::OnTidyUpRequest);
    BoardObserver::AddListener<BoardEvent::GiftClicked>(this, &GridController::OnGiftClicked);
}

static std::vector<AnalyticsParameter> Named(int32_t episode, const ItemConfig& item) {
    return {{"episode_number", episode}, {"item_name", item.ItemName}};
}

// Only shows the flight; the caller changes the balance. It needs a view, and it reads the item's
// Coordinates, so call it before the item is taken off the grid.
void GridController::FlyToBar(const GridItemPtr& item, ItemCollectionType collection, int32_t amount) {
    CurrencyUiCollectionData flight{_gridView->GetAdjustedWorldPosition(item->Coordinates), collection, amount};
    UiEventsObserver::FireEvent<UIEvents::UiCollectionUpdate>(flight);
}

// The grid must still hold this very item at its coordinates. So a second call for an item that
// has already been collected ends here and doesn't pay again. An item whose collection has no
// currency stays on the board.
void GridController::CollectGridCurrencyItem(const std::shared_ptr<CurrencyGridItem>& item) {
    if (!_gridView || !item || _gridDataProvider->GetItemAt(item->Coordinates) != item) return;
    auto& config = item->ConfigData();
    auto currency = CurrencyUtils::ToCurrencyType(config.ItemCollectionType);
    if (!currency) return;
    _userBalanceService->UpdateCurrency(*currency, config.Value, true, CurrencyKeys::AnalyticsSoftCurrencySourceKey,
                                        "board_item");
    FlyToBar(item, config.ItemCollectionType, config.Value);
    _gridDataProvider->RemoveItemFrom(item->Coordinates);
}

// The same check as in CollectGridCurrencyItem(): an item that has left its cell can't be sold a
// second time.
void GridController::OnItemSold(GridItemPtr item) {
    if (!_gridView || !item || _gridDataProvider->GetItemAt(item->Coordinates) != item) return;
    auto& config = item->ConfigData();
    auto parameters = Named(_currentEpisode->CurrentEpisodeId(), config);
    parameters.push_back({"price", config.SaleValue});
    LogGameEvent("item_sold", parameters);
    _userBalanceService->UpdateCurrency(CurrencyType::Coins, config.SaleValue, true,
                                        CurrencyKeys::AnalyticsSoftCurrencySourceKey, "item_sold");
    _playerBehavior->History().MarkUserItemSold();
    FlyToBar(item, ItemCollectionType::Coins, 1); // the same few coins fly for every price
    _gridDataProvider->RemoveItemFrom(item->Coordinates);
    _gridView->HighlightGridItem(nullptr);
}

// The item comes back unchanged, on the nearest free cell. The player must still have the coins.
void GridController::OnItemSoldUndo(const ItemLocationData& sold) {
    if (!_gridView || !sold.ItemConfig) return;
    // Without max(), a SaleValue of -1 would become 4294967295 as an unsigned number. Now it
    // counts as a price of 0.
    auto price = uint32_t(std::max(sold.ItemConfig->SaleValue, 0));
    if (!_currencyDataProvider->CanUseCurrency(CurrencyType::Coins, price))
        return ShowHint(CurrencyLocalizationKeys::OutOfCoins, sold.Coordinates);
    auto cell = _gridDataProvider->GetNearestEmptyCell(sold.Coordinates);
    // VerifyRoomToSpawn() comes first, so it runs even when no cell was found. Both refusals, for
    // coins and for room, come before the first change, so a refused undo costs nothing.
    if (!_gridDataProvider->VerifyRoomToSpawn(1, "board") || !cell) return ShowHint("FULL BOARD", sold.Coordinates);
    _userBalanceService->UpdateCurrency(CurrencyType::Coins, -int32_t(price), false, CurrencyKeys::AnalyticsActionKey,
                                        "undo_sold");
    auto saved = sold.SaveData;
    // The copy keeps the rest of the saved state, and only the ID and the place are replaced. If
    // the item was sold at (2,3) and that cell is taken by now, it may get (2,4) instead.
    saved.ID = sold.ItemConfig->ID, saved.X = cell->X, saved.Y = cell->Y;
    _gridDataProvider->LoadItem(saved);
    _gridDataProvider->SelectItem(*cell, true);
    LogGameEvent("item_unsold", Named(_currentEpisode->CurrentEpisodeId(), *sold.ItemConfig));
}

// For gems, one item becomes two of the rank below.
void GridController::OnItemUnmerge(GridItemPtr item) {
    // `item` is a copy of the pointer, so it outlasts RemoveItemFrom() below. `config` is still
    // read after that, for the price.
    if (!_gridView || !item || _gridDataProvider->GetItemAt(item->Coordinates) != item) return;
    auto& config = item->ConfigData();
    auto* lower = _itemsDataProvider->GetItemOfRankAndCollection(config.Rank - 1, config.ItemCollectionType);
    // One free cell is enough, because the first new item takes the place of the old one.
    if (!lower || _gridDataProvider->IsGridFull()) return;
    if (_itemsDataProvider->CanUnmerge(&config) != ItemUnmergeStatus::Success) return;
    Int2 cell = item->Coordinates;
    _gridDataProvider->RemoveItemFrom(cell);
    _gridDataProvider->AddItemAt(cell, lower);
    // GetNearestEmptyCell() can be dereferenced here because the grid wasn't full above. With one
    // free cell, removing the item makes two, AddItemAt() leaves one, and this item fills it.
    _gridDataProvider->SpawnItemAt(*_gridDataProvider->GetNearestEmptyCell(cell), cell, lower, false, false);
    _gridDataProvider->SelectItem(cell, true);
    _userBalanceService->UpdateCurrency(CurrencyType::Gems, -int32_t(config.UnmergeGemsCost), false,
                                        CurrencyKeys::AnalyticsActionKey, "unmerge");
    LogGameEvent("SC_purchase", {{"offer", "unmerge"}, {"currency", "gems"}, {"cost", config.UnmergeGemsCost}},
                 AnalyticsHandlerType::Mixpanel);
}

// A gift flies from the gifts button to any free cell.
void GridController::OnGiftClicked(const int32_t& itemId, const Vec2& position) {
    auto cells = _gridDataProvider->GetEmptyCells();
    auto* item = _itemsDataProvider->GetItem(itemId);
    // Without a view, a free cell or a known item, nothing spawns. The id goes to the gifts
    // instead.
    if (!_gridView || cells.empty() || !item) return _giftsDataProvider->AddItemGift(itemId);
    _giftsDataProvider->CompleteByKey(GiftKeys::FirstGiftReleasedKey);
    Int2 source = _gridView->GetCoordinatesFromWorldPosition(position);
    _gridDataProvider->SpawnItemAt(EnumerableExtensions::RandomItem(cells), source, item, false, true);
    LogGameEvent("gift_box_item_release", Named(_currentEpisode->CurrentEpisodeId(), *item));
}

// ---- tidying up

void GridController::OnTidyUpRequest() {
    // The lock also marks a running tidy-up, so a second request is ignored. Each early return
    // below has to go through EndTidyUp(), or touches would stay locked and later requests would
    // be dropped.
    if (_tidyUpLock) return;
    _tidyUpLock = _inputService->LockInput();
    if (!_gridView || !_gridDataProvider->CanTidyUp()) return EndTidyUp();
    auto needed = _neededItems->GetCurrentEpisodeNeededItems();
    auto layout = _gridDataProvider->TryGetTidyUpResult({needed.begin(), needed.end()});
    // Count before the layout is applied, while Coordinates still tell where each item comes from.
    // Of 10 items, 4 of which keep their cell, 6 count as moved.
    auto moved = std::ranges::count_if(layout, [](auto& place) { return place.second->Coordinates != place.first; });
    _pressedItem = nullptr;
    StopDragging();
    _gridDataProvider->SelectItem({}, false);
    // After a success the lock stays. The callback in OnItemsReorganized() releases it when the
    // view has finished.
    if (layout.empty() || !_gridDataProvider->ApplyTidyUpResult(layout)) return EndTidyUp();
    LogGameEvent("tidy_calculated", {{"board_items", int64_t(layout.size())}, {"items_moved", moved}});
}

void GridController::OnItemsReorganized(const GridLayout& layout) {
    if (!_gridView) return;
    // The controller may be gone when the view calls back, and then `self` is null. The lock is
    // released before ItemsReorganized fires, so a listener can already ask for the next tidy-up.
    _gridView->ReorganizeGrid(layout, [self = Ref(this)] {
        if (!self) return;
        self->EndTidyUp();
        ItemObserver::FireEvent(ItemEvent::ItemsReorganized);
        LogGameEvent("tidy_complete");
    });
}

void GridController::EndTidyUp() {
    // exchange() empties the lock and returns the old one, so a second call stops here and the
    // line below runs once for each tidy-up.
    if (!std::exchange(_tidyUpLock, nullptr)) return;
    _inputService->LockInput(false); // the tidy-up popup may have switched touches off
}
