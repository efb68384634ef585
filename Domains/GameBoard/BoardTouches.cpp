// Turns touches into selections, moves, merges and taps that use an item.
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/GameBoard/GridController.h"

// While no restriction is active every cell counts as open, even one outside the grid, which is
// why PutDown also checks IsInsideGrid.
bool GridController::IsOpen(Int2 cell) const {
    return !_gridDataProvider->AreCellsRestricted() || _gridDataProvider->IsRestrictedCellAvailable(cell);
}

// ---- the press

void GridController::OnClick(const Vec2& position) {
    // Cleared before any check, so an ignored press leaves nothing for OnDrag and OnRelease to act
    // on.
    _pressedItem = nullptr;
    if (!TakesTouches()) return;
    Int2 cell = _gridView->GetCoordinatesFromWorldPosition(position);
    // The earlier selection has to be read here, because SelectItem replaces it below. It decides
    // whether a press on an empty cell has a highlight to remove.
    auto item = _gridDataProvider->GetItemAt(cell), before = _gridDataProvider->SelectedItem();
    if (!IsOpen(cell) || (item && (item->IsBoxItem() || !item->Interactable))) return;
    _gridDataProvider->SelectItem(cell, false);
    if (item) _gridView->OnItemClick(position);
    else if (before) _gridView->HighlightGridItem(nullptr);
    _pressedItem = item;
    _pressPosition = position;
}

void GridController::OnDrag(const InputDragData& drag) {
    auto item = _pressedItem;
    if (!item || !TakesTouches() || _gridDataProvider->IsDragAndMergeBlocked() || !item->Interactable) return;
    if (item != _gridDataProvider->SelectedItem()) return;
    // The view follows the finger from the first drag event, but lighting up partners waits for
    // MinDragDistance.
    item->SetDragged(true);
    _gridView->OnDrag(drag.Position);
    if (!_isSelectedItemDragged && !HasMoved(drag.Position)) return;
    if (!_isSelectedItemDragged) StartDragging(item);
    HighlightClosestPartner(drag.Position);
}

// Fingers always move a little during a tap. That must not count as dragging.
bool GridController::HasMoved(Vec2 position) const {
    // Measured straight from the press point, so a finger that wanders off and comes back counts
    // as not moved. A distance of exactly MinDragDistance is still a tap.
    return Length(position - _pressPosition) > _visualConfig->ItemBehaviorConfig().MinDragDistance;
}

void GridController::StartDragging(const GridItemPtr& item) {
    _isSelectedItemDragged = true;
    item->HighlightItem(true);
    _mergeableItems = _gridDataProvider->GetItemsMergeableWith(item);
}

void GridController::StopDragging() {
    // The flag makes a second call harmless. OnRelease calls this before its own checks, so the
    // highlights go out even when the release is ignored.
    if (!std::exchange(_isSelectedItemDragged, false)) return;
    for (auto& partner : std::exchange(_mergeableItems, {})) partner->HighlightItem(false);
    if (auto item = _gridDataProvider->SelectedItem()) item->HighlightItem(false);
}

void GridController::HighlightClosestPartner(Vec2 position) {
    Int2 cell = _gridView->GetCoordinatesFromWorldPosition(position);
    auto distance = [cell](auto& partner) { return partner->Coordinates.DistanceTo(cell); };
    // No distance limit applies here, unlike in ClosestPartnerInReach, so a lit partner may still
    // be too far away to land on. Without partners this is end() and the loop below doesn't run.
    auto closest = std::ranges::min_element(_mergeableItems, {}, distance);
    for (auto partner = _mergeableItems.begin(); partner != _mergeableItems.end(); ++partner)
        if ((*partner)->Highlighted() != (partner == closest)) (*partner)->HighlightItem(partner == closest);
}

// ---- the release

void GridController::OnRelease(const InputReleaseData& release) {
    auto item = std::exchange(_pressedItem, nullptr);
    StopDragging();
    if (!item || !TakesTouches() || item != _gridDataProvider->SelectedItem() || !item->Interactable) return;
    if (release.InStorage) return; // StorageController takes the item or returns it to its cell
    PutDown(item, release.Position);
}

void GridController::PutDown(const GridItemPtr& item, Vec2 position) {
    _gridView->HighlightGridItem(item);
    // A tap near the edge of a cell doesn't drop the item onto the neighbour.
    Int2 cell = item->Dragged() && HasMoved(position) ? ReleaseCellFor(item, position) : item->Coordinates;
    auto target = _gridDataProvider->GetItemAt(cell);
    // A closed cell or a box also ends the selection; a release outside the grid only sends the
    // item back.
    if (!IsOpen(cell) || (target && target->IsBoxItem())) return CancelDragAndRelease(item, true);
    if (!IGridDataProvider::IsInsideGrid(cell)) return CancelDragAndRelease(item, false);
    if (target) ReleaseOn(item, target);
    else _gridDataProvider->MoveItemTo(item, cell);
}

// If the item is near enough to a partner, it lands there, even if the finger is over another cell.
Int2 GridController::ReleaseCellFor(const GridItemPtr& item, Vec2 position) const {
    return _gridView->GetCoordinatesFromWorldPosition(ClosestPartnerInReach(item, position).value_or(position));
}

std::optional<Vec2> GridController::ClosestPartnerInReach(const GridItemPtr& item, Vec2 position) const {
    // Half the cell's diagonal times the factor: a 60 by 80 cell has a diagonal of 100, so a
    // factor of 0.5 gives a reach of 25.
    float reach = Length(_gridView->GridCellSize()) / 2 * _visualConfig->ItemMergeConfig().MinOverlapForMerge;
    std::optional<Vec2> closest;
    for (auto& view : _gridView->GetAllGridItems()) {
        // A missing view gets the distance reach, so the next line skips it before anything reads
        // the null pointer.
        float distance = view ? Length(view->CurrentWorldPosition() - position) : reach;
        if (distance >= reach || view->GridItem() == item || !view->GridItem()->Interactable) continue;
        if (!_gridDataProvider->AreMergeableItems(item, view->GridItem())) continue;
        // The reach shrinks to each partner found, so the last one kept is the closest; of two
        // equally near, the first wins.
        reach = distance;
        closest = view->CurrentWorldPosition();
    }
    return closest;
}

void GridController::ReleaseOn(const GridItemPtr& item, const GridItemPtr& target) {
    // Landing on its own cell is passed as no target, which the handlers take as a tap. False
    // means the release had no effect, so the item goes back but stays selected.
    if (!_strategies.HandleRelease(item, target == item ? nullptr : target)) {
        ShowFullBoardHint(item);
        return CancelDragAndRelease(item, false);
    }
    // Asked again, because the handler may have merged or removed the item; the drag is ended for
    // whatever is selected now.
    auto selected = _gridDataProvider->SelectedItem();
    if (!selected) return _gridView->HighlightGridItem(nullptr);
    ReportEmptyCases(selected);
    EndDragOf(selected);
}

// If the item was used in its own cell, it returns there.
void GridController::EndDragOf(const GridItemPtr& item) {
    if (!item->Dragged()) return;
    item->SetDragged(false);
    item->Release();
    auto view = _gridView->GetViewFor(item);
    Vec2 home = _gridView->GetAdjustedWorldPosition(item->Coordinates);
    if (view && Length(view->CurrentWorldPosition() - home) > 0.001f) _gridDataProvider->ResetItemCoordinates(item);
}

void GridController::CancelDragAndRelease(GridItemPtr item, bool unselect) {
    if (!item) return;
    item->SetDragged(false);
    _gridDataProvider->ReleaseItem(item);
    _gridDataProvider->ResetItemCoordinates(item);
    if (!unselect) return;
    _gridDataProvider->SelectGridItem(nullptr, false);
    if (_gridView) _gridView->HighlightGridItem(nullptr);
}

void GridController::ShowFullBoardHint(const GridItemPtr& item) {
    if (_gridDataProvider->IsGridFull() && std::dynamic_pointer_cast<SpawningGridItem>(item))
        ShowHint("FULL BOARD", item->Coordinates);
}

void GridController::ShowHint(const char* text, Int2 cell) {
    ShowTextHint(text, _gridView->GetAdjustedWorldPosition(cell));
}

// Reports players who keep several equal cases and empty them all.
void GridController::ReportEmptyCases(const GridItemPtr& item) {
    if (!std::dynamic_pointer_cast<CaseGridItem>(item)) return;
    // The selected case counts too if it is empty. Two empty ones with the same id are enough,
    // even if a third still holds items.
    auto empty = _gridDataProvider->GetGridItems<CaseGridItem>(
        [&](auto& other) { return other.Id() == item->Id() && other.IsEmpty(); });
    if (empty.size() >= 2) LogGameEvent("smart_user_cases", {{"item_id", item->Id()}});
}
