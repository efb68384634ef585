#include "Domains/Tasks/Views/TaskBarUI.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Tasks/Views/TasksStateData.h"
#include "engine/scene/Pointer.h"

static constexpr float SingleTaskCompleteDelaySeconds = 1, EpisodeCompleteDelaySeconds = 0.5f;

void TaskBarUI::Created() {
    TasksObserver::AddListener<TaskEvent::TasksInit>(this, &TaskBarUI::InitTasks);
    TasksObserver::AddListener<TaskEvent::TasksProgress>(this, &TaskBarUI::ShowTasksProgress);
    TasksObserver::AddListener<TaskEvent::TaskCompleted>(this, &TaskBarUI::TaskCompleted);
    InputObserver::AddListener<InputEvent::Touch>(this, [this](Vec2) { CheckToResetPosition(); });
}

// ---- the cards

void TaskBarUI::InitTasks(ITaskController* taskController) {
    _taskController = taskController;
    for (auto& row : std::exchange(_rows, {})) Destroy(row);
    _noMoreContent->SetActive(!_tasksDataProvider->CurrentEpisodeConfig());
    _places = 0;
    AddRows();
    _rest = _timeToSort; // sorts them before anybody sees them
}

void TaskBarUI::AddRows() {
    for (auto& task : _tasksDataProvider->CurrentDepartmentTasks()) {
        if (!_tasksDataProvider->IsOpen(task) ||
            std::ranges::find(_rows, task.OptionId, [](auto& row) { return row->OptionID(); }) != _rows.end())
            continue;
        auto row = Instantiate<SubTaskParent>("tasks/task", _subTaskParent);
        row->Setup(task);
        Listen(row->Tapped, &TaskBarUI::OnTaskUiTap);
        _rows.push_back(row);
        PlaceLast(*row);
    }
    _isSorted = false;
}

void TaskBarUI::ShowTasksProgress(const std::map<int32_t, int32_t>& available) {
    int32_t ready = 0;
    bool anyNew = false;
    for (auto& row : _rows) {
        bool wasReady = row->Completed();
        if (row == _claimed) continue;
        row->UpdateItems(available, _taskController->CanCompleteTask(row->OptionID()));
        if (!row->Completed()) continue;
        ++ready;
        if (wasReady) continue;
        ReportTaskReady(*row);
        anyNew = true;
    }
    TasksObserver::FireEvent<TaskEvent::TasksAvailableToFinish>(ready);
    if (anyNew) SfxManager::PlayClip(_sparksSound);
    _isSorted = false;
    CheckToResetPosition();
}

void TaskBarUI::ReportTaskReady(const SubTaskParent& row) const {
    auto department = EnumUtils<ItemDepartmentType>::GetDisplayName(row.TaskDepartmentType());
    LogGameEvent("task_done", {{"episode_number", _tasksDataProvider->CurrentEpisodeId()},
                               {"department_name", StringUtils::ToLower(department)}});
}

// If only a sliver of the next card could be seen, the gaps grow until it is out of sight.
float TaskBarUI::Spacing() const {
    float width = GetObject().Size().X - _margin, step = _cardWidth + _spacing;
    float cards = std::floor(width / step), seen = width - cards * step;
    return cards > 0 && seen < _cardWidth / 5 ? _spacing + seen / cards : _spacing;
}

void TaskBarUI::SortRows() {
    auto key = [](const Ref<SubTaskParent>& row) {
        return std::tuple(row->Completed(), row->CountCollected(), row->CoinReward());
    };
    _isSorted = true;
    _places = 0;
    for (auto& row : EnumerableExtensions::SortedDown(_rows, key)) {
        row->GetObject().SetSiblingIndex(_places);
        row->SetCalling(_places == 0); // only one button calls at a time
        PlaceLast(*row);
    }
}

void TaskBarUI::PlaceLast(SubTaskParent& row) {
    float spacing = Spacing(), step = _cardWidth + spacing;
    row.PlaceAt(_margin + _cardWidth / 2 + float(_places++) * step);
    float end = _margin + float(_places) * step - spacing;
    bool isLonger = end > GetObject().Size().X;
    _subTaskParent->SetSize({isLonger ? end + _endMargin : end, _subTaskParent->Size().Y});
    _scroll->SetStep(step);
}

// When nobody touches the screen for a while, the row scrolls back to the clients who can be served.
void TaskBarUI::CheckToResetPosition() {
    if (std::ranges::none_of(_rows, [](auto& row) { return row->Completed(); })) return;
    _goToStart.Stop();
    _goToStart = After(GameSeconds(_timeToGoToStart), [this] {
        if (_scroll->Part() > 0) _scroll->GoToPart(0, 0.5f);
    });
}

// ---- serving a client

void TaskBarUI::OnTaskUiTap(Ref<SubTaskParent> row) {
    if (!_busy.Done()) return;
    if (OpensPanel()) _popupManager->PresentAbove(PopupType::Tasks, std::make_shared<TasksStateData>(*_taskController));
    else if (row->Completed()) _busy = Claim(row);
}

// In the first episode, the panel only opens after its lessons.
bool TaskBarUI::OpensPanel() {
    static constexpr const char* FirstCaseMerge = "FTUE_first_case_merge";
    return _featureFlag->IsTaskPanelEnabled() &&
           (_tasksDataProvider->CurrentEpisodeId() > 1 || _ftueDataProvider->IsCompletedKey(FirstCaseMerge));
}

Task<> TaskBarUI::Claim(Ref<SubTaskParent> row) {
    static const std::vector<LockTagType> Others = {LockTagType::Task, LockTagType::TaskInfo, LockTagType::Gifts,
                                                    LockTagType::SketchBook, LockTagType::EpisodeBar};
    _claimed = row;
    auto before = _gridDataProvider->GetItems();
    bool paid = _taskController->ProcessTaskComplete(*row);
    _claimed = {};
    if (!paid) co_return;
    FlyToClient(row, before);
    SfxManager::PlayClip(_completedSound);
    OnCollectedTaskBar();
    _viewLockService->Lock(Others);
    co_await GameSeconds(SingleTaskCompleteDelaySeconds - SubTaskParent::GlideSeconds);
    SortRows(); // the served client has left. The others close up while nobody can tap them
    co_await GameSeconds(SubTaskParent::GlideSeconds);
    _viewLockService->Unlock(Others);
}

// The items that have just left the board fly to the client.
void TaskBarUI::FlyToClient(Ref<SubTaskParent> row, const std::vector<GridItemPtr>& before) const {
    for (auto* board : Services::All<IGridViewDataProvider>())
        for (auto& item : before)
            if (_gridDataProvider->GetItemAt(item->Coordinates) != item)
                row->Receive(item->Id(), board->GetAdjustedWorldPosition(item->Coordinates));
}

void TaskBarUI::TaskCompleted(const TaskCompleteData& task) {
    auto row = std::ranges::find(_rows, task.OptionId, [](auto& card) { return card->OptionID(); });
    if (row != _rows.end()) {
        (*row)->Leave(*row == _claimed); // in the panel, HorizontalTaskDetails lets the rewards fly
        _rows.erase(row);
    }
    AddRows(); // some clients only come after this one
    CheckToResetPosition();
}

// ---- the chest

void TaskBarUI::Update(float seconds) {
    _rest = Pointer::Down() || Pointer::JustPressed() ? 0 : _rest + seconds;
    if (!_isSorted && _rest >= _timeToSort) SortRows();
    // Checked in every frame, because players may have left the board before the chest appeared.
    bool isChestDue = _busy.Done() && _taskController && _taskController->IsEpisodeComplete();
    if (isChestDue && _moment->Take(Interruption::Follows)) _busy = OpenChest();
}

Task<> TaskBarUI::OpenChest() {
    auto noLessons = _ftueDataProvider->BlockFtues();
    auto noTouches = _inputService->LockInput();
    _viewLockService->Lock(LockTagType::All);
    co_await GameSeconds(EpisodeCompleteDelaySeconds);
    _viewLockService->Unlock(LockTagType::All);
    OpenEpisodeChest(*_taskController);
}
COMPONENT(TaskBarUI)
