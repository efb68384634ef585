#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"

// The view of one item on the board.
class IGridItemView {
public:
    virtual ~IGridItemView() = default;
    virtual const GridItemPtr& GridItem() const = 0;
    virtual Vec2 CurrentWorldPosition() const = 0;
    virtual void CallAttention() {} // shows players that what they are looking for comes from here
};
using GridItemViewRef = Ref<IGridItemView>;

class IGridItemMarker {
public:
    virtual ~IGridItemMarker() = default;
    virtual void HighlightGridItem(const GridItemPtr& item) = 0; // null hides the selection frame
};

// Positions on the board, in the world.
class IGridViewDataProvider {
public:
    virtual ~IGridViewDataProvider() = default;
    virtual Vec2 GridCellSize() const = 0;
    virtual GridItemViewRef GetViewFor(const GridItemPtr& item) const = 0;
    virtual Vec2 GetWorldPosition(Int2 cell) const = 0;         // its lower left corner
    virtual Vec2 GetAdjustedWorldPosition(Int2 cell) const = 0; // its centre
    virtual Int2 GetCoordinatesFromWorldPosition(Vec2 position) const = 0;
};

// The board as the player sees it. It follows the board's rules and never changes them.
class IGridView : public IGridItemMarker, public IGridViewDataProvider {
public:
    virtual GridItemViewRef AddViewFor(const GridItemPtr& item, Int2 coordinates) = 0;
    virtual GridItemViewRef SpawnViewFor(const GridItemPtr& item, Int2 coordinates, Int2 source) = 0;
    virtual void RevealGridCells(int32_t unlockEpisode, const std::vector<Int2>& cells, bool animate) = 0;
    virtual void RemoveViewAt(Int2 coordinates, bool destroyNow) = 0;
    virtual void OnItemClick(Vec2 position) = 0;
    virtual void OnDrag(Vec2 position) = 0;
    virtual void SwapViews(const GridItemPtr& dragged, Int2 draggedFrom, const GridItemPtr& displaced,
                           Int2 displacedFrom) = 0;
    virtual void MergeItems(Int2 source, Int2 target, const GridItemPtr& result) = 0;
    virtual void MoveItemTo(const GridItemPtr& item, Int2 coordinates, std::function<void()> onComplete) = 0;
    virtual void ReorganizeGrid(const ::GridLayout& layout, std::function<void()> onComplete) = 0;
    virtual void TriggerFullBoard(bool tellOthers, const std::string& source) = 0;
    virtual void PlayBoardBoosterAnimations(Int2 centre, const std::vector<GridItemViewRef>& without) = 0;
    virtual std::vector<GridItemViewRef> GetAllGridItems() const = 0; // column by column, from the left
};
