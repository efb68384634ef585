#pragma once
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Grid/GameGrid.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Widgets/IInteractable.h"
#include "Domains/GameBoard/Views/GameBoardItemsFactory.h"
#include "Domains/GameBoard/Views/GridRevealer.h"
#include "Domains/GameBoard/Views/HighlightedItem.h"

// The root of the board scene. It has one view for each thing on the board. The rules change first and the views
// follow, so nothing here ever adds, moves or removes an item.
class GameManager : public Component, public IGridView {
public:
    static inline Event<Ref<GameManager>> OnSetupReference; // the board is set up; see SetupReference

    void Created() override;
    void Start() override;
    void Destroyed() override;

    // ---- the views: GameManager.cpp
    GridItemViewRef AddViewFor(const GridItemPtr& item, Int2 coordinates) override;
    GridItemViewRef SpawnViewFor(const GridItemPtr& item, Int2 coordinates, Int2 source) override;
    void RemoveViewAt(Int2 coordinates, bool destroyNow) override;
    void SwapViews(const GridItemPtr& dragged, Int2 draggedFrom, const GridItemPtr& displaced,
                   Int2 displacedFrom) override;
    void MergeItems(Int2 source, Int2 target, const GridItemPtr& result) override;
    void MoveItemTo(const GridItemPtr& item, Int2 coordinates, std::function<void()> onComplete) override;
    void ReorganizeGrid(const ::GridLayout& layout, std::function<void()> onComplete) override;
    void TriggerFullBoard(bool tellOthers, const std::string& source) override;
    void OnItemClick(Vec2 position) override;
    void OnDrag(Vec2 position) override;
    void HighlightGridItem(const GridItemPtr& item) override;

    // ---- waves and closed cells: BoardSetup.cpp
    void RevealGridCells(int32_t unlockEpisode, const std::vector<Int2>& cells, bool animate) override;
    void PlayBoardBoosterAnimations(Int2 centre, const std::vector<GridItemViewRef>& without) override;
    void AnimateBoard(); // lets a wave run over all items, from the lower left corner

    // ---- for developers: BoardHelp.cpp
    // Merges every pair once and disables the control for that time.
    void AutoMergeEverything(const Ref<IInteractable>& control);
    void ShowEmptyCasePopup(); // shows the popup of the first empty case

    // ---- finding views
    Vec2 GridCellSize() const override { return _gameGrid.CellSize(); }
    Vec2 GetWorldPosition(Int2 cell) const override { return _gameGrid.GetWorldPosition(cell); }
    Vec2 GetAdjustedWorldPosition(Int2 cell) const override { return _gameGrid.GetAdjustedWorldPosition(cell); }
    Int2 GetCoordinatesFromWorldPosition(Vec2 position) const override { return _gameGrid.GetCoordinatesFor(position); }
    GridItemViewRef GetViewFor(const GridItemPtr& item) const override { return ViewOf(item); }
    std::vector<GridItemViewRef> GetAllGridItems() const override;
    std::vector<Ref<BaseGridItemView>> AllViews() const { return _gameGrid.GetAllGridItems(); } // column by column
    Ref<BaseGridItemView> ViewOf(const GridItemPtr& item) const;
    Ref<BaseGridItemView> FindGridItemWithId(int32_t id) const;
    std::vector<Ref<BaseGridItemView>> FindItemsWithID(int32_t id) const;

    Ref<BaseGridItemView> SelectedGridItem() const { return _selectedGridItemView; }
    void Remove(Ref<BaseGridItemView> view, bool unselect);
    void ReturnToPreviousPosition(); // moves the selected item back to its cell

    DESIGN(Component, _itemsRoot, _gridRevealer, _highlightedItem, _gameBoardItemsFactory, _mergeSounds,
           _fullBoardSound, _tidyUpSound, _mergeSparkles, _ringDelay, _appearDelay, _firstThings, _firstDelay,
           _tidyUpDelay, _tidyUpSeconds)

private:
    struct Merging {
        GridItemPtr Result;
        Running Slide;
    };
    void FindPlace(); // finds the cells in the world again when the window changes its shape
    Ref<BaseGridItemView> AddView(const GridItemPtr& item, Int2 coordinates);
    void SetUpBoard();
    void DrawBoxGroups();
    void DrawBoxGroup(int32_t episode, const std::vector<Ref<BoxBaseGridItemView>>& boxes);
    void SelectItem(const GridItemPtr& item, bool highlight);
    void Move(Ref<BaseGridItemView> view, Int2 to, std::function<void()> onComplete = {}, float atLeast = 0);
    Task<> MoveAllToTheirCells(std::function<void()> onComplete);
    void Forget(Ref<BaseGridItemView> view); // removes the view from all cells
    void SlideTogether(Ref<BaseGridItemView> source, Ref<BaseGridItemView> target, const GridItemPtr& result,
                       Int2 cell);
    void ConcludeMerge(const GridItemPtr& result, Int2 cell);
    void FinishMerges();
    Task<> TellMerged(GridItemPtr result);
    float PlayWave(Int2 centre, const std::vector<GridItemViewRef>& without);

    Ref<Object> _itemsRoot; // covers exactly the cells
    Ref<GridRevealer> _gridRevealer;
    Ref<HighlightedItem> _highlightedItem;
    Ref<GameBoardItemsFactory> _gameBoardItemsFactory;
    std::vector<std::string> _mergeSounds; // the first one is for rank 1; ranks without a sound take the last one
    std::string _fullBoardSound, _tidyUpSound;
    std::string _mergeSparkles; // the name of a template
    float _ringDelay = 0.1f;    // seconds between the rings of a wave over the board
    float _appearDelay = 0.02f; // seconds from cell to cell when the board appears
    int _firstThings = 4;       // up to this many items appear one after the other, after the boxes
    float _firstDelay = 0.12f;
    float _tidyUpDelay = 0.35f; // seconds in which the popup closes, so that players see everything
    float _tidyUpSeconds = 0.5f;

    GameGrid<Ref<BaseGridItemView>> _gameGrid{IGridDataProvider::Width, IGridDataProvider::Height, {1, 1}, {}};
    Ref<BaseGridItemView> _selectedGridItemView;
    std::vector<Merging> _merging;                                // pairs that are still sliding together
    std::map<int32_t, Ref<BoxBaseGridItemView>> _groupedBoxItems; // the key is the episode that opens them
    InputLock _boosterWaveLock;                                   // held while a booster's wave runs
    std::unique_ptr<ITaskController> _taskController;             // null if there are no tasks
    Services _scope;                                              // lets the scene's views find the board

    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IItemVisualConfigProvider> _visualConfig;
    Inject<IInputService> _inputService;
};
