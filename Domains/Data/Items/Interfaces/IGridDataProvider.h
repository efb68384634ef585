#pragma once
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/Items/Grid/BaseGridItem.h"

class BoxGridItem;

// Cells and their items, in the order in which the cells were assigned.
using GridLayout = std::vector<std::pair<Int2, GridItemPtr>>;

class IGridItemSpawner {
public:
    virtual ~IGridItemSpawner() = default;
    // Returns true if the item has found a cell. With allowOverride, a lesson may place the item itself.
    virtual bool SpawnItemAt(Int2 target, Int2 source, const ItemConfig* item, bool silent, bool allowOverride) = 0;
};

class IGridDataItemHandler : public IGridItemSpawner {
public:
    // Fires FullGrid if there isn't enough room.
    virtual bool VerifyRoomToSpawn(int32_t neededSpace, const std::string& source) = 0;
    // Applies until the spawner is destroyed. Null: no override.
    virtual void SetSpawnOverride(Ref<IGridItemSpawner> spawner) = 0;
    virtual bool AddItemAt(Int2 coordinates, const ItemConfig* item, bool silent = false) = 0;
    // Takes a thing out of the wardrobe, unchanged, and fires ItemSpawned. Returns null and changes nothing if the
    // thing has already left the wardrobe or the cell is taken.
    virtual GridItemPtr SpawnStoredItemAt(Int2 target, Int2 source, StorageSaveData stored) = 0;
    virtual GridItemPtr TryUpMergeItem(GridItemPtr item) = 0; // replaces the item by one of the next rank
    virtual GridItemPtr TryMergeItemsAt(Int2 source, Int2 target) = 0;
    virtual void FillGridWith(const ItemConfig* item, const std::vector<Int2>& excludeCoordinates) = 0;
    virtual void MarkNeededItemsGroup(const std::vector<int32_t>& itemIds) = 0; // {NotNeededItemId} clears all marks
};

class IGridTidyUp {
public:
    virtual ~IGridTidyUp() = default;
    virtual bool CanTidyUp() const = 0; // false while there is a locked box
    // A cell for every item; empty if the board can't be tidied. Apply the result at once, before the board changes.
    virtual ::GridLayout TryGetTidyUpResult(const std::set<int32_t>& neededTaskItems) const = 0;
    virtual bool ApplyTidyUpResult(const ::GridLayout& layout) = 0; // false if the layout doesn't fit the board
    virtual void MessUp() = 0;
};

// The rules of the board: 7 by 8 cells, each with at most one item. Each call first changes the board, then fires an
// event for the views, and returns. Lists of items and cells are in the order of BoardCells. Some calls take items by
// value, because they may change the variable that the caller passes.
class IGridDataProvider : public IGridDataItemHandler, public IGridTidyUp {
public:
    static constexpr int32_t Width = 7, Height = 8;

    Event<const GridItemPtr&, Int2> ItemAdded;
    Event<const GridItemPtr&, Int2, Int2> ItemSpawned; // the new item, its cell, and the cell that it came from
    Event<Int2> ItemRemoved;
    // The cell of the dragged item, the cell of the other one, and the result.
    Event<Int2, Int2, const GridItemPtr&> ItemsMerged;
    Event<const GridItemPtr&, Int2> ItemMoved;
    Event<const GridItemPtr&, bool> ItemSelected; // the item, or null for none; whether it is highlighted
    Event<const GridItemPtr&> ItemReleased;
    // The dragged item and its old cell, the displaced item and its old cell.
    Event<const GridItemPtr&, Int2, const GridItemPtr&, Int2> ItemsSwapped;
    Event<const std::string&> FullGrid; // carries the name of what found no room
    Event<const ::GridLayout&> ItemsReorganized;

    // Lessons may open only some cells for touches. Of the board's own calls, only SwapItems respects this.
    virtual bool AreCellsRestricted() const = 0;
    virtual bool IsRestrictedCellAvailable(Int2 coordinates) const = 0;
    virtual void RestrictCells(const std::vector<Int2>& openCells) = 0; // adds these cells to the open ones
    virtual void RemoveAllRestrictions() = 0;
    virtual bool IsDragAndMergeBlocked() const = 0;
    [[nodiscard]] virtual SharedLock BlockMergesAndDrag() = 0;

    virtual GridItemPtr LastAddedItem() const = 0;
    virtual GridItemPtr SelectedItem() const = 0;
    virtual const std::optional<ItemNeededEventData>& CurrentNeededItems() const = 0;
    virtual void SelectItem(std::optional<Int2> coordinates, bool highlight) = 0;
    virtual void SelectGridItem(GridItemPtr item, bool highlight) = 0;
    // Puts an item down. If it is the selected one, the next tap uses it.
    virtual void ReleaseItem(GridItemPtr item) = 0;

    virtual void ClearGrid() = 0;
    virtual void LoadItem(const GridItemSaveData& saved) = 0;
    virtual bool RemoveItemFrom(Int2 coordinates, bool silent = false) = 0;
    virtual bool MoveItemTo(GridItemPtr item, Int2 target, bool silent = false) = 0; // to a free cell only
    virtual void ResetItemCoordinates(GridItemPtr item) = 0; // puts the item back into its own cell
    // The item at the source gets the target's cell. The other one moves to the nearest free cell, or to the source
    // while cells are restricted.
    virtual void SwapItems(Int2 source, Int2 target) = 0;
    virtual std::shared_ptr<BoxGridItem> CreateBoxItem(const ItemConfig* item, Int2 coordinates) const = 0;

    virtual bool IsGridFull() const = 0;
    virtual int32_t GridItemsCount() const = 0;
    virtual int32_t GridFreeCellsCount() const = 0;
    virtual GridItemPtr GetItemAt(Int2 coordinates) const = 0;
    virtual bool HasItem(int32_t itemId, int32_t count = 1) const = 0;
    virtual std::vector<GridItemPtr> GetItems() const = 0;
    virtual std::vector<Int2> GetOccupiedCells() const = 0;
    virtual std::vector<Int2> GetEmptyCells() const = 0;
    virtual std::vector<Int2> GetUnlockedCoordinates() const = 0; // all cells without a locked box
    virtual bool IsFreeSpace(Int2 coordinates) const = 0;
    virtual std::vector<Int2> GetEmptyNeighbors(Int2 coordinates) const = 0;
    // The left, right, upper and lower neighbours of all cells within the radius. Some may be outside the board.
    virtual std::vector<Int2> GetNeighborCoordinates(Int2 coordinates, uint32_t radius = 0) const = 0;
    virtual std::vector<GridItemPtr> GetNeighborItems(Int2 coordinates, uint32_t radius = 0) const = 0;
    virtual std::optional<Int2> GetNearestEmptyCell(Int2 coordinates) const = 0;
    virtual bool AllCasesAreEmpty() const = 0;
    virtual bool AreCasesEmptyForDepartmentType(ItemDepartmentType department) const = 0;
    virtual bool AreMergeableItems(const GridItemPtr& a, const GridItemPtr& b) const = 0;
    virtual std::vector<GridItemPtr> GetItemsMergeableWith(const GridItemPtr& item) const = 0;
    virtual std::vector<GridItemPtr> GetItemsMergeableWith(const ItemConfig* item) const = 0;
    virtual bool AreAnyMergesAvailable() const = 0;

    static bool IsInsideGrid(Int2 cell) { return cell.X >= 0 && cell.X < Width && cell.Y >= 0 && cell.Y < Height; }

    // The items of one type: GetGridItems<CaseGridItem>([](auto& item) { return item.IsEmpty(); })
    template <class Kind> std::vector<std::shared_ptr<Kind>> GetGridItems() const {
        return GetGridItems<Kind>([](const Kind&) { return true; });
    }
    template <class Kind, class Predicate> std::vector<std::shared_ptr<Kind>> GetGridItems(Predicate fits) const {
        std::vector<std::shared_ptr<Kind>> found;
        for (auto& item : GetItems())
            if (auto kind = std::dynamic_pointer_cast<Kind>(item); kind && fits(*kind)) found.push_back(kind);
        return found;
    }
    template <class Kind = BaseGridItem> std::vector<std::shared_ptr<Kind>> FindItemsWithId(int32_t itemId) const {
        return GetGridItems<Kind>([itemId](const Kind& item) { return item.Id() == itemId; });
    }
    template <class Kind = BaseGridItem> std::shared_ptr<Kind> FindItemWithId(int32_t itemId) const {
        auto found = FindItemsWithId<Kind>(itemId);
        return found.empty() ? nullptr : found.front();
    }
    // The item that is nearest to the cell, or on it.
    template <class Kind, class Predicate>
    std::shared_ptr<Kind> GetNearestItem(Int2 coordinates, Predicate fits, uint32_t radius) const {
        std::shared_ptr<Kind> nearest;
        auto items = GetNeighborItems(coordinates, radius);
        items.push_back(GetItemAt(coordinates));
        for (auto& item : items) {
            auto kind = std::dynamic_pointer_cast<Kind>(item);
            if (!kind || !fits(*kind)) continue;
            auto distance = kind->Coordinates.DistanceTo(coordinates);
            if (!nearest || distance < nearest->Coordinates.DistanceTo(coordinates)) nearest = kind;
        }
        return nearest;
    }
};
