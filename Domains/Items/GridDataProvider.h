#pragma once
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Items/BoardCells.h"

// The board's rules. They exist as long as the game runs, so the board keeps its state while the player is in the
// studio. Saved items that don't fit on the board stay in the save.
class GridDataProvider : public Service,
                         public IGridDataProvider,
                         public ISavedDataLoader<BoardSaveData>,
                         public ISavedDataUpdater {
public:
    GridDataProvider() { ClearGrid(); }
    void LoadSavedData(BoardSaveData& record) override; // GridController then loads the items one by one
    void UpdateSavedData() override;

    bool AreCellsRestricted() const override { return !_openCells.empty(); }
    bool IsRestrictedCellAvailable(Int2 coordinates) const override { return _openCells.contains(coordinates); }
    void RestrictCells(const std::vector<Int2>& openCells) override {
        _openCells.insert(openCells.begin(), openCells.end());
    }
    void RemoveAllRestrictions() override { _openCells.clear(); }
    bool IsDragAndMergeBlocked() const override { return bool(_mergesAndDragBlocked); }
    SharedLock BlockMergesAndDrag() override { return _mergesAndDragBlocked.Hold(); }

    GridItemPtr LastAddedItem() const override { return _itemsByOrder.empty() ? nullptr : _itemsByOrder.back(); }
    GridItemPtr SelectedItem() const override { return _selectedItem; }
    const std::optional<ItemNeededEventData>& CurrentNeededItems() const override { return _currentNeededItems; }
    void SelectItem(std::optional<Int2> coordinates, bool highlight) override;
    void SelectGridItem(GridItemPtr item, bool highlight) override;
    void ReleaseItem(GridItemPtr item) override;

    bool VerifyRoomToSpawn(int32_t neededSpace, const std::string& source) override;
    void SetSpawnOverride(Ref<IGridItemSpawner> spawner) override { _spawnOverride = spawner; }
    bool SpawnItemAt(Int2 target, Int2 source, const ItemConfig* item, bool silent, bool allowOverride) override;
    bool AddItemAt(Int2 coordinates, const ItemConfig* item, bool silent) override;
    GridItemPtr SpawnStoredItemAt(Int2 target, Int2 source, StorageSaveData stored) override;
    GridItemPtr TryUpMergeItem(GridItemPtr item) override;
    GridItemPtr TryMergeItemsAt(Int2 source, Int2 target) override;
    void FillGridWith(const ItemConfig* item, const std::vector<Int2>& excludeCoordinates) override;
    void MarkNeededItemsGroup(const std::vector<int32_t>& itemIds) override;

    void ClearGrid() override;
    void LoadItem(const GridItemSaveData& saved) override;
    bool RemoveItemFrom(Int2 coordinates, bool silent) override;
    bool MoveItemTo(GridItemPtr item, Int2 target, bool silent) override;
    void ResetItemCoordinates(GridItemPtr item) override;
    void SwapItems(Int2 source, Int2 target) override;
    std::shared_ptr<BoxGridItem> CreateBoxItem(const ItemConfig* item, Int2 coordinates) const override;

    bool IsGridFull() const override { return _freeCells.Count() == 0; }
    int32_t GridItemsCount() const override { return _occupiedCells.Count(); }
    int32_t GridFreeCellsCount() const override { return _freeCells.Count(); }
    GridItemPtr GetItemAt(Int2 coordinates) const override;
    bool HasItem(int32_t itemId, int32_t count) const override;
    std::vector<GridItemPtr> GetItems() const override;
    std::vector<Int2> GetOccupiedCells() const override { return _occupiedCells.List(); }
    std::vector<Int2> GetEmptyCells() const override { return _freeCells.List(); }
    std::vector<Int2> GetUnlockedCoordinates() const override;
    bool IsFreeSpace(Int2 coordinates) const override { return _freeCells.Contains(coordinates); }
    std::vector<Int2> GetEmptyNeighbors(Int2 coordinates) const override;
    std::vector<Int2> GetNeighborCoordinates(Int2 coordinates, uint32_t radius) const override;
    std::vector<GridItemPtr> GetNeighborItems(Int2 coordinates, uint32_t radius) const override;
    std::optional<Int2> GetNearestEmptyCell(Int2 coordinates) const override;
    bool AllCasesAreEmpty() const override;
    bool AreCasesEmptyForDepartmentType(ItemDepartmentType department) const override;
    bool AreMergeableItems(const GridItemPtr& a, const GridItemPtr& b) const override;
    std::vector<GridItemPtr> GetItemsMergeableWith(const GridItemPtr& item) const override;
    std::vector<GridItemPtr> GetItemsMergeableWith(const ItemConfig* item) const override;
    bool AreAnyMergesAvailable() const override;

    bool CanTidyUp() const override;
    ::GridLayout TryGetTidyUpResult(const std::set<int32_t>& neededTaskItems) const override;
    bool ApplyTidyUpResult(const ::GridLayout& layout) override;
    void MessUp() override;

private:
    GridItemPtr& At(Int2 cell) { return _items[size_t(BoardCells::IndexOf(cell))]; }
    void Place(GridItemPtr item, Int2 cell);
    GridItemPtr TakeFrom(Int2 cell);
    bool FitsBoard(const ::GridLayout& layout) const;
    int32_t CountItems(int32_t itemId) const;
    ItemTaskReadyStatus StatusOf(const std::vector<int32_t>& itemIds) const;

    std::array<GridItemPtr, BoardCells::Size> _items;
    BoardCells _occupiedCells, _freeCells;
    std::vector<GridItemPtr> _itemsByOrder; // in the order in which they were added; moved items are removed
    std::set<Int2> _openCells;
    GridItemPtr _selectedItem; // always on the board
    std::optional<ItemNeededEventData> _currentNeededItems;
    SharedLocks _mergesAndDragBlocked;
    Ref<IGridItemSpawner> _spawnOverride;

    BoardSaveData* _record = nullptr;
    bool _isSetUp = false;                   // until then, the save must not be overwritten
    std::vector<GridItemSaveData> _setAside; // saved items that don't fit on the board

    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IStorageDataProvider> _storageDataProvider;
};
