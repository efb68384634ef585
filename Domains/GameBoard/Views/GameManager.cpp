/*
 * Repeats on the views what the rules have already done to the items, with _gameGrid as the record
 * of which view stands in which cell. A merge takes time: MergeItems empties both cells at once,
 * SlideTogether runs the slide, and ConcludeMerge adds the view of the result. Until then the
 * slide waits in _merging, and the methods that change the grid call FinishMerges before they look
 * up views. Item coordinates can therefore already be new while the grid still holds the old
 * cells.
 */
#include "Domains/GameBoard/Views/GameManager.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Interfaces/IGridController.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Support/DebugEvents.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "engine/core/Log.h"
#include "engine/scene/Canvas.h"

static void TellAdded() {
    TasksObserver::FireEvent<TaskEvent::TaskVerifyAvailableItems>();
    BoardObserver::FireEvent<BoardEvent::BoardUpdated>();
}
static void TellRemoved() {
    // The free cell is announced before the general update, which is the same as after an
    // addition.
    BoardObserver::FireEvent<BoardEvent::BoardEmptySpaceAdded>();
    TellAdded();
}

void GameManager::Created() {
    DebugObserver::AddListener<DebugEvents::AutoMerge>(this, &GameManager::AutoMergeEverything);
    _scope.Offer<IGridView, IGridViewDataProvider, IGridItemMarker>(*this);
    for (auto* factory : Services::All<ITaskControllerFactory>()) _taskController = factory->CreateTaskController(this);
    if (_taskController) _scope.Offer<ITaskController>(*_taskController);
    FindPlace();
    Listen(Screen::Changed, &GameManager::FindPlace);
    _gameBoardItemsFactory->Init(_itemsRoot, *this);
    // A bound controller can call this view, so the cells must have their place and the factory
    // its parent before this.
    for (auto* controller : Services::All<IGridController>()) controller->BindView(this);
}

void GameManager::FindPlace() {
    Rect cells = _itemsRoot->WorldArea();
    Vec2 cell{cells.W / IGridDataProvider::Width, cells.H / IGridDataProvider::Height};
    _gameGrid.SetPlace(cell, {cells.X, cells.Y});
}

// ---- adding and removing views

Ref<BaseGridItemView> GameManager::AddView(const GridItemPtr& item, Int2 coordinates) {
    // A null item or a template that can't be created gives no view, and then the grid stays as it
    // is and no event is fired.
    auto view = item ? _gameBoardItemsFactory->CreateItemFrom(item) : Ref<BaseGridItemView>();
    if (!view) return {};
    _gameGrid.SetGridObject(coordinates, view);
    view->SetPositionImmediately(GetAdjustedWorldPosition(coordinates));
    // Asks the rules and not _gameGrid, which may still lack views, for example while SetUpBoard
    // is filling it.
    if (_gridDataProvider->IsGridFull()) BoardObserver::FireEvent<BoardEvent::BoardNoAvailableFreeCells>();
    ItemObserver::FireEvent<ItemEvent::ItemInstanceAdded>(item);
    TellAdded();
    return view;
}

GridItemViewRef GameManager::AddViewFor(const GridItemPtr& item, Int2 coordinates) {
    auto view = AddView(item, coordinates);
    if (view) view->MergedAnimation(); // so that the item doesn't just appear
    return view;
}

GridItemViewRef GameManager::SpawnViewFor(const GridItemPtr& item, Int2 coordinates, Int2 source) {
    auto view = AddView(item, coordinates);
    if (view) view->SpawnFromTo(GetAdjustedWorldPosition(source), GetAdjustedWorldPosition(coordinates));
    return view;
}

void GameManager::RemoveViewAt(Int2 coordinates, bool destroyNow) {
    // Has to come before the lookup, because a merge that ends now may put its result into this
    // very cell.
    FinishMerges();
    auto view = _gameGrid.GetGridObject(coordinates);
    if (!view) return;
    _gameGrid.SetGridObject(coordinates, {});
    // Without destroyNow the view only loses its cell and stays alive. MergeItems needs this, as
    // it still lets the views slide and destroys them itself.
    if (destroyNow) view->Leave();
    TellRemoved();
}

void GameManager::Remove(Ref<BaseGridItemView> view, bool unselect) {
    Destroy(view);
    if (unselect || !view) HighlightGridItem(nullptr);
}

// ---- merges

void GameManager::MergeItems(Int2 sourceCell, Int2 targetCell, const GridItemPtr& result) {
    FinishMerges();
    // Both views are fetched before RemoveViewAt empties their cells, after which the grid could
    // no longer find them.
    auto source = _gameGrid.GetGridObject(sourceCell), target = _gameGrid.GetGridObject(targetCell);
    RemoveViewAt(sourceCell, false);
    RemoveViewAt(targetCell, false);
    HighlightGridItem(nullptr);
    // A slide needs both views. If one is missing, the other is destroyed and the result appears
    // without a slide.
    if (source && target) return SlideTogether(source, target, result, targetCell);
    Destroy(source);
    Destroy(target);
    ConcludeMerge(result, targetCell);
}

void GameManager::SlideTogether(Ref<BaseGridItemView> source, Ref<BaseGridItemView> target, const GridItemPtr& result,
                                Int2 cell) {
    auto& merge = _visualConfig->ItemMergeConfig().MergeDuration; // its "duration" is in seconds for each world unit
    Vec2 to = target->CurrentWorldPosition();
    // The time grows with the distance: 3 world units at a duration of 0.1 take 0.3 seconds.
    float seconds = Length(to - source->CurrentWorldPosition()) * merge.Duration;
    // The source is on its way to disappear, so it must not react to players any more.
    source->GridItem()->Interactable = false;
    auto conclude = [this, source, target, result, cell] {
        Destroy(source);
        Destroy(target);
        ConcludeMerge(result, cell);
    };
    // Views that are already in the same place have nothing to slide, so the merge ends at once
    // and never enters _merging.
    if (seconds < 1e-5f) return conclude();
    source->StopTweens();
    target->StayWarm();
    _merging.push_back({result, Play(MoveToWorld(source, to, seconds).Ease(merge.Ease).OnDone(conclude))});
}

// Called before every other change, because the change may need the result of a merge.
void GameManager::FinishMerges() {
    // The list is emptied before the loop because each finished slide runs ConcludeMerge, which
    // erases from _merging. Looping over the member itself would break the iteration.
    for (auto& merging : std::exchange(_merging, {})) merging.Slide.Finish();
}

// `cell` is where the merge happened. If the rules have moved the result since, the next event moves its view from
// there.
void GameManager::ConcludeMerge(const GridItemPtr& result, Int2 cell) {
    std::erase_if(_merging, [&](auto& merging) { return merging.Result == result; });
    if (!_mergeSounds.empty()) {
        // Keeps the index below inside the list. With 5 sounds, rank 8 plays the fifth and rank 0
        // the first.
        int32_t rank = std::clamp(result->ConfigData().Rank, 1, int32_t(_mergeSounds.size()));
        SfxManager::PlayClip(_mergeSounds[size_t(rank - 1)]);
    }
    if (_gridDataProvider->GetItemAt(result->Coordinates) != result) return; // the result has already left the board
    auto view = AddView(result, cell);
    if (!view) return;
    view->MergedAnimation();
    // A higher rank brings larger sparkles.
    view->Burst(_mergeSparkles)->SetScale(1 + 0.04f * float(result->ConfigData().Rank));
    auto rings = _gameGrid.GetNeighborsInIterations(cell, 1);
    for (auto& neighbour : rings.front()) neighbour->MakeRoom(view->TargetPosition());
    HighlightGridItem(result);
    TellMerged(result).Forget();
}

// Takes the item by value, because the coroutine goes on after its caller has returned and a
// reference could dangle by then.
Task<> GameManager::TellMerged(GridItemPtr result) {
    co_await NextFrame();
    co_await NextFrame();
    ItemObserver::FireEvent<ItemEvent::ItemMerged>(result);
}

// ---- moves

void GameManager::Move(Ref<BaseGridItemView> view, Int2 to, std::function<void()> onComplete, float atLeast) {
    // Only the new cell is written here. The caller must have emptied the old one, or the view
    // would stand in two cells.
    _gameGrid.SetGridObject(to, view);
    view->SetPosition(GetAdjustedWorldPosition(to), std::move(onComplete), atLeast);
}

void GameManager::MoveItemTo(const GridItemPtr& item, Int2 coordinates, std::function<void()> onComplete) {
    FinishMerges();
    auto view = ViewOf(item);
    if (!view) return;
    Forget(view);
    Move(view, coordinates, std::move(onComplete));
    if (item == _gridDataProvider->SelectedItem()) HighlightGridItem(item); // lessons also move other things
    item->Release();
}

// Searches the whole grid, because the item's coordinates may already name the new cell and can't
// tell where the view was.
void GameManager::Forget(Ref<BaseGridItemView> view) {
    for (int32_t x = 0; x < IGridDataProvider::Width; ++x)
        for (int32_t y = 0; y < IGridDataProvider::Height; ++y)
            if (_gameGrid.GetGridObject({x, y}) == view) _gameGrid.SetGridObject({x, y}, {});
}

void GameManager::SwapViews(const GridItemPtr& dragged, Int2 draggedFrom, const GridItemPtr& displaced,
                            Int2 displacedFrom) {
    FinishMerges();
    auto source = ViewOf(dragged), target = ViewOf(displaced);
    if (!source || !target) {
        LogError("SwapViews: source or target item view is null", "GameManager");
        return;
    }
    // Both cells are emptied before either is filled. In a plain exchange the dragged item goes to
    // displacedFrom, so emptying that cell later would lose its view.
    _gameGrid.SetGridObject(draggedFrom, {});
    _gameGrid.SetGridObject(displacedFrom, {});
    Move(source, dragged->Coordinates);
    // The target cell comes from the item, so the displaced thing may also land somewhere other
    // than draggedFrom.
    _gameGrid.SetGridObject(displaced->Coordinates, target);
    target->HopAside(GetAdjustedWorldPosition(displaced->Coordinates));
    HighlightGridItem(dragged);
    ItemObserver::FireEvent<ItemEvent::ItemTap>(dragged);
}

void GameManager::ReorganizeGrid(const ::GridLayout& layout, std::function<void()> onComplete) {
    FinishMerges();
    HighlightGridItem(nullptr);
    std::vector<Ref<BaseGridItemView>> views;
    // ViewOf searches the grid, so all views must be collected before ClearGrid. They keep the
    // order of the layout, which lets the loop below match them by index.
    for (auto& [cell, item] : layout) views.push_back(ViewOf(item));
    _gameGrid.ClearGrid();
    for (size_t i = 0; i < views.size(); ++i) _gameGrid.SetGridObject(layout[i].first, views[i]);
    MoveAllToTheirCells(std::move(onComplete)).Forget();
}

Task<> GameManager::MoveAllToTheirCells(std::function<void()> onComplete) {
    co_await RealSeconds(_tidyUpDelay);
    SfxManager::PlayClip(_tidyUpSound);
    // The counter is shared because a late arrival may still lower it after the wait below has
    // timed out and this coroutine has ended.
    auto onTheWay = std::make_shared<int>(0);
    for (int32_t x = 0; x < IGridDataProvider::Width; ++x)
        for (int32_t y = 0; y < IGridDataProvider::Height; ++y) {
            auto view = _gameGrid.GetGridObject({x, y});
            if (!view) continue;
            // Counted before the move starts, so that a move that completes at once can't bring
            // the number below zero.
            ++*onTheWay;
            // Later for cells further away, so that they don't all arrive at the same moment.
            float seconds = _tidyUpSeconds + _appearDelay * float(x + y);
            Move(view, {x, y}, [onTheWay] { --*onTheWay; }, seconds);
            view->GridItem()->Release();
        }
    co_await Until([onTheWay] { return !*onTheWay; }, RealSeconds(7)); // a lost view must not keep the board locked
    onComplete();
}

void GameManager::ReturnToPreviousPosition() {
    if (!_selectedGridItemView) return;
    // Dragging moves only the view, so the item still knows the cell to go back to.
    auto cell = _selectedGridItemView->GridItem()->Coordinates;
    _selectedGridItemView->SetPosition(GetAdjustedWorldPosition(cell));
}

// ---- selection and touches

void GameManager::HighlightGridItem(const GridItemPtr& item) {
    // A null item gives an empty view, and this is how the other methods take the frame away.
    auto view = ViewOf(item);
    _highlightedItem->Selected(view, view ? GetAdjustedWorldPosition(item->Coordinates) : Vec2{});
}

void GameManager::SelectItem(const GridItemPtr& item, bool highlight) {
    FinishMerges();
    // Set even when highlight is false, since clicks and drags go to this view. A null item clears
    // the selection.
    _selectedGridItemView = ViewOf(item);
    if (highlight && _selectedGridItemView) HighlightGridItem(item);
}

void GameManager::OnItemClick(Vec2 position) {
    // Otherwise the frame would blink at each tap.
    if (!_highlightedItem->Frames(_selectedGridItemView)) _highlightedItem->Deactivate();
    if (_selectedGridItemView) _selectedGridItemView->Click(position);
}

void GameManager::OnDrag(Vec2 position) {
    if (!_selectedGridItemView) return;
    _selectedGridItemView->Drag(position);
    // The frame stays until the view really follows the pointer.
    if (_selectedGridItemView->Following()) _highlightedItem->Deactivate();
}

void GameManager::TriggerFullBoard(bool tellOthers, const std::string&) {
    if (tellOthers) BoardObserver::FireEvent<BoardEvent::BoardFull>();
    SfxManager::PlayClip(_fullBoardSound);
}

// ---- finding views

Ref<BaseGridItemView> GameManager::ViewOf(const GridItemPtr& item) const {
    // Without this check, null would match a view that has no item.
    if (!item) return {};
    return _gameGrid.GetGridObjectWithPredicate([&](auto& view) { return view->GridItem() == item; });
}

std::vector<GridItemViewRef> GameManager::GetAllGridItems() const {
    auto views = AllViews();
    return {views.begin(), views.end()};
}

std::vector<Ref<BaseGridItemView>> GameManager::FindItemsWithID(int32_t id) const {
    return _gameGrid.GetGridObjectsWithPredicate([&](auto& view) { return view->GridItem()->Id() == id; });
}
Ref<BaseGridItemView> GameManager::FindGridItemWithId(int32_t id) const {
    auto found = FindItemsWithID(id);
    return found.empty() ? Ref<BaseGridItemView>() : found.front();
}
COMPONENT(GameManager)
