/*
 * Runs the merge board: it loads or builds it, turns touches into changes and keeps the view in
 * step. Start registers the listeners, LoadSavedData hands over the saved record, and BindView
 * attaches or removes the view; touches change the board only while a view is bound and input is
 * active. A press, its drags and its release share _pressedItem, _pressPosition and the drag
 * fields, so they depend on arriving in that order. What a released item does is decided through
 * _strategies, while the items and the selection are kept by the data provider.
 */
#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Interfaces/IGridController.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/GameBoard/Handlers/GridItemReleaseStrategyPicker.h"

// Connects the player's finger, the board's rules and its view. The rules always change first. They report every change
// to GridController, which updates the view in the same call. Without a view, it does nothing.
class GridController : public Service,
                       public IGridController,
                       public IGridCurrencyItemCollector,
                       public ISavedDataLoader<BoardSaveData> {
public:
    void Start() override;

    // ---- loading and the scene: GridController.cpp
    void LoadSavedData(BoardSaveData& record) override; // called after GridDataProvider has loaded the same record
    // Null means the scene has closed. The view isn't owned here, so its owner must pass null
    // before destroying it.
    void BindView(IGridView* view) override;
    void TriggerFullBoard(bool tellOthers, const std::string& source) override;

    void CancelDragAndRelease(GridItemPtr item, bool unselect) override;
    void CollectGridCurrencyItem(const std::shared_ptr<CurrencyGridItem>& item) override;

private:
    // ---- loading and locked boxes: GridController.cpp
    void BuildFirstBoard();
    void LoadBoard();
    void StartCaseTimer();
    // Defined in GridController.cpp, so only code in that file can use it.
    template <class F> void ForEachCase(F act);
    void AddToDiscovered(const ItemConfig& item);
    void SetBoxUnlockLevels();
    void OpenBoxesOfPastEpisodes();
    void SetInitialUnlockedState();
    std::vector<Int2> UnlockBoxes(int32_t episode, int32_t taskOption);
    void UnlockAndReveal(int32_t episode, int32_t taskOption);
    void OnTaskCompleted(const TaskCompleteData& task);
    void OnEpisodeStarted(const int32_t& episode);

    // ---- the player's finger: BoardTouches.cpp
    bool TakesTouches() const { return _gridView && _inputService->InputActive(); }
    bool IsOpen(Int2 cell) const;
    void OnClick(const Vec2& position);
    void OnDrag(const InputDragData& drag);
    void OnRelease(const InputReleaseData& release);
    bool HasMoved(Vec2 position) const;
    void StartDragging(const GridItemPtr& item);
    void StopDragging();
    void HighlightClosestPartner(Vec2 position);
    std::optional<Vec2> ClosestPartnerInReach(const GridItemPtr& item, Vec2 position) const;
    Int2 ReleaseCellFor(const GridItemPtr& item, Vec2 position) const;
    void PutDown(const GridItemPtr& item, Vec2 position);
    void ReleaseOn(const GridItemPtr& item, const GridItemPtr& target);
    void EndDragOf(const GridItemPtr& item);
    void ShowFullBoardHint(const GridItemPtr& item);
    void ShowHint(const char* text, Int2 cell);
    void ReportEmptyCases(const GridItemPtr& item);

    // ---- events and requests: BoardReactions.cpp
    void FollowTheRules();
    void KeepBoardSaved();
    void FollowCommands();
    void OnItemSpawned(const GridItemPtr& item, Int2 cell, Int2 source);
    void OnItemsMerged(Int2 source, Int2 target, const GridItemPtr& result);
    void OnFullGrid(const std::string& source);
    void OnItemsReorganized(const ::GridLayout& layout);
    void FlyToBar(const GridItemPtr& item, ItemCollectionType collection, int32_t amount);
    void OnItemSold(GridItemPtr item);
    void OnItemSoldUndo(const ItemLocationData& sold);
    void OnItemUnmerge(GridItemPtr item);
    void OnGiftClicked(const int32_t& itemId, const Vec2& position);
    void OnTidyUpRequest();
    void EndTidyUp();

    // Test it before use in any code that doesn't run behind TakesTouches.
    IGridView* _gridView = nullptr;
    // Points into the record given to LoadSavedData; null until then.
    BoardSaveData* _boardSaveData = nullptr;
    // One timer serves all cases; ForEachCase passes its events on to them.
    TimerPtr _caseTimer;
    // Filled in Start with the registered IGridItemStrategy services, so a new handler needs no
    // change in this class.
    GridItemReleaseStrategyPicker _strategies;

    GridItemPtr _pressedItem; // the item on which the press began
    // Read by HasMoved, so it must keep its value until the release has been dealt with, when
    // _pressedItem is already empty.
    Vec2 _pressPosition;
    // Turns true only once MinDragDistance is passed, while the item's own Dragged() is set by the
    // first drag event.
    bool _isSelectedItemDragged = false;
    // Filled by StartDragging and emptied by StopDragging, so between drags it keeps no items
    // alive.
    std::vector<GridItemPtr> _mergeableItems; // the items that can merge with the dragged one

    InputLock _tidyUpLock; // held while the board is tidied up

    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<ITimerService> _timerService;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IGiftsDataProvider> _giftsDataProvider;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
    Inject<ICurrentEpisode> _currentEpisode;
    Inject<INeededItems> _neededItems;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<IItemVisualConfigProvider> _visualConfig;
    // While input is off, a release still clears the drag highlights but doesn't put the item
    // down.
    Inject<IInputService> _inputService;
};
