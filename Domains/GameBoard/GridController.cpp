// Fills the board at the start of the game, shows it while its scene is open, and opens its locked cells.
#include "Domains/GameBoard/GridController.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "engine/core/Log.h"

void GridController::Start() {
    InputObserver::AddListener<InputEvent::Click>(this, &GridController::OnClick);
    InputObserver::AddListener<InputEvent::Drag>(this, &GridController::OnDrag);
    InputObserver::AddListener<InputEvent::Release>(this, &GridController::OnRelease);
    FollowTheRules();
    KeepBoardSaved();
    FollowCommands();
    TasksObserver::AddListener<TaskEvent::TaskCompleted>(this, &GridController::OnTaskCompleted);
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, &GridController::OnEpisodeStarted);
    _strategies.AddAll(Services::All<IGridItemStrategy>());
}

// ---- the scene

void GridController::BindView(IGridView* view) {
    _gridView = view;
    _pressedItem = nullptr;
    // A new view must first be brought up to date with the open cells. Without one, an unfinished
    // drag is dropped.
    if (view) return SetInitialUnlockedState();
    StopDragging();
    _gridDataProvider->SelectItem({}, false);
    EndTidyUp();
}

void GridController::TriggerFullBoard(bool tellOthers, const std::string& source) {
    if (_gridView) _gridView->TriggerFullBoard(tellOthers, source);
}

// ---- loading

void GridController::LoadSavedData(BoardSaveData& record) {
    // Only the address is kept, so the record must outlive its use here. It is set first because
    // StartCaseTimer and LoadBoard read it.
    _boardSaveData = &record;
    StartCaseTimer();
    // A saved board wins even during the tutorial, and after the tutorial an empty board stays
    // empty instead of being built again.
    if (_ftueDataProvider->FinishedTutorial() || !record.ItemData.empty()) LoadBoard();
    else BuildFirstBoard();
    // Works on boxes already on the board, so it follows both ways of filling it.
    SetBoxUnlockLevels();
}

void GridController::LoadBoard() {
    for (auto& saved : _boardSaveData->ItemData) _gridDataProvider->LoadItem(saved);
}

// Puts the designer's items on the board and a locked box on each remaining cell. If there were only boxes, players
// could never open one.
void GridController::BuildFirstBoard() {
    std::vector<Int2> taken;
    for (auto& setting : _ftueDataProvider->InitialBoardItems()) {
        Int2 cell = setting.Coordinates;
        auto* item = _itemsDataProvider->GetItem(setting.ItemId);
        if (!item)
            LogError(Format("The first board has item %d, which doesn't exist", int(setting.ItemId)), "GridController");
        else if (_gridDataProvider->AddItemAt(cell, item, true)) AddToDiscovered(*item);
        else
            LogError(Format("On the first board, cell %d,%d is taken or doesn't exist, so item %d is left out",
                            int(cell.X), int(cell.Y), int(item->ID)),
                     "GridController");
        // Noted even when the item couldn't be placed, so FillGridWith is still told that the cell
        // is taken.
        taken.push_back(cell);
    }
    // Must come before FillGridWith, because with boxes on the board the check could no longer
    // tell that the designer's items are missing.
    if (_gridDataProvider->GetItems().empty())
        throw std::runtime_error("the configuration has no items for the first board, so new players could do nothing");
    _gridDataProvider->FillGridWith(_itemsDataProvider->GetBoxItem(), taken);
}

void GridController::AddToDiscovered(const ItemConfig& item) {
    if (!item.IsBoxItem()) _itemsDataProvider->AddToDiscovered(&item);
}

// ---- the clock of all cases

template <class F> void GridController::ForEachCase(F act) {
    // The cases are looked up on each call, so those that appear later need no registration.
    for (auto& item : _gridDataProvider->GetGridItems<CaseGridItem>()) act(*item);
}

// Continues the saved timer. The time while the game was closed counts, because each case saves when its round ends.
void GridController::StartCaseTimer() {
    // A reference into the record, so a newly created timer is stored there as well.
    auto& saved = _boardSaveData->ActiveCaseTimer;
    if (!saved) saved = std::shared_ptr<TimerData>(_timerService->CreateDateTimer(CaseGridItem::CaseTimerKey, 1, true));
    else saved->State = TimerState::Inactive;
    _caseTimer = _timerService->RegisterTimer(saved);
    Listen(_caseTimer->OnResume, [this](uint32_t) { ForEachCase([](auto& item) { item.ResumeCharging(); }); });
    Listen(_caseTimer->OnUpdate, [this, since = 0.f](float seconds) mutable { // ten times a second is enough
        // With updates of 0.04 s the sum goes 0.04, 0.08, 0.12, so each third one gets through.
        // The surplus of 0.02 is dropped.
        if ((since += seconds) < 0.1f) return;
        since = 0;
        ForEachCase([](auto& item) { item.UpdateTime(); });
    });
    Listen(_caseTimer->OnSkip, [this](float seconds) { ForEachCase([&](auto& item) { item.SkipTime(seconds); }); });
    Listen(_caseTimer->OnPause, [this] { ForEachCase([](auto& item) { item.PauseCharging(); }); });
    // Comes last, so the listeners above are in place when the timer starts to run.
    _timerService->ResumeTimer(_caseTimer->Id);
}

// ---- locked boxes

void GridController::SetBoxUnlockLevels() {
    for (auto& box : _gridDataProvider->GetGridItems<BoxGridItem>()) {
        auto* unlock = _ftueDataProvider->GetUnlockDataForCoordinates(box->Coordinates);
        if (!unlock) continue;
        box->SetUnlockEpisode(unlock->UnlockEpisode);
        box->AssetId = unlock->ArtAsset;
    }
}

void GridController::SetInitialUnlockedState() {
    // Opening comes first, so the single reveal below also covers the cells freed here.
    OpenBoxesOfPastEpisodes();
    _gridView->RevealGridCells(0, _gridDataProvider->GetUnlockedCoordinates(), false);
}

// An update may have moved boxes to an earlier episode. In the first episode, each order opens its own.
void GridController::OpenBoxesOfPastEpisodes() {
    int32_t current = _currentEpisode->CurrentEpisodeId();
    if (current < 2) return;
    // With episode 3 running and boxes of episodes 2, 2, 3 and 5, the set holds 2 and 3: each is
    // unlocked once and the last box stays. It is complete before UnlockBoxes starts to remove
    // boxes.
    std::set<int32_t> episodes;
    for (auto& box : _gridDataProvider->GetGridItems<BoxGridItem>())
        if (box->UnlockEpisode() <= current) episodes.insert(box->UnlockEpisode());
    for (auto episode : episodes) UnlockBoxes(episode, 0);
}

std::vector<Int2> GridController::UnlockBoxes(int32_t episode, int32_t taskOption) {
    auto cells = _ftueDataProvider->GetBoxesToUnlockFor(episode, taskOption);
    // Keeps only cells that still hold a box. Other items lying there are spared, a repeated call
    // finds nothing to open, and the caller reveals only cells that were really opened.
    std::erase_if(cells, [this](Int2 cell) {
        auto item = _gridDataProvider->GetItemAt(cell);
        return !item || !item->IsBoxItem();
    });
    for (auto cell : cells) {
        LogInfo(Format("removing box at : (%d, %d)", int(cell.X), int(cell.Y)), "GridController");
        _gridDataProvider->RemoveItemFrom(cell);
    }
    return cells;
}

void GridController::UnlockAndReveal(int32_t episode, int32_t taskOption) {
    auto cells = UnlockBoxes(episode, taskOption);
    // The boxes are gone even without a view; BindView reveals the unlocked cells later.
    if (_gridView && !cells.empty()) _gridView->RevealGridCells(episode, cells, true);
}

void GridController::OnTaskCompleted(const TaskCompleteData& task) {
    UnlockAndReveal(_currentEpisode->CurrentEpisodeId(), task.OptionId);
}

// Takes the episode from the event and not from _currentEpisode, so it doesn't matter whether that
// has already changed.
void GridController::OnEpisodeStarted(const int32_t& episode) { UnlockAndReveal(episode, 0); }
