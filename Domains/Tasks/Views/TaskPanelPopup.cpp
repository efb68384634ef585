#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/ProgressBar.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Tasks/Views/HorizontalTaskDetails.h"
#include "Domains/Tasks/Views/TasksStateData.h"

namespace {

// All tasks of the episode in one panel. Those that are ready come first, and players can claim them one by one or all
// at once. The panel closes when nothing is left to claim, and the last task opens the chest.
class TaskPanelPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::Tasks; }
    void Created() override;
    using PopupUi::Open;
    void Open(PopupDataPtr data) override;
    DESIGN(PopupUi, _parent, _horizontalTaskDetails, _itemDisplayUI, _rewardedItemsParent, _claimTasksButton,
           _claimTasksWithRv, _finishEpisodeItemsButton, _closeButton, _titleText, _episodeNumberText, _progressText,
           _progressBar, _taskCompleteSound, _rowHeight, _updateDelay)

private:
    using Row = Ref<HorizontalTaskDetails>;
    void AddRows();
    void AddRewards(const EpisodeConfig& episode);
    void UpdateValues();
    void SortRows(bool glide);
    void FitPanel(float rows, bool opens);
    void ShowButtons();
    int32_t CountReady() const {
        return int32_t(
            std::ranges::count_if(_rows, [](auto& row) { return row->FullyCollected() && !row->Completed(); }));
    }
    void ClaimAll();
    Task<> OnCompleteTask();
    Task<> ShowClaimed(uint32_t timesCoins);

    Ref<Object> _parent, _rewardedItemsParent;
    std::string _horizontalTaskDetails, _itemDisplayUI; // templates
    Ref<Button> _claimTasksButton, _finishEpisodeItemsButton, _closeButton;
    Ref<RewardedAdButton> _claimTasksWithRv; // claims all tasks for twice the coins
    Ref<Label> _titleText, _episodeNumberText, _progressText;
    Ref<ProgressBar> _progressBar;
    std::string _taskCompleteSound;
    float _rowHeight = 181, _updateDelay = 0.5f;
    Vec2 _largest; // the panel's size with seven rows and the buttons
    bool _withButtons = false;

    ITaskController* _taskController = nullptr;
    std::vector<Row> _rows; // the oldest comes first
    bool _isFinishing = false;
    // Counts how often the panel was opened, so that animations from an earlier time don't continue or close it.
    int _visit = 0;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IFtueDataProvider> _ftueDataProvider;
};

void TaskPanelPopup::Created() {
    _largest = _panel->GetObject().Size();
    Listen(_claimTasksButton->Clicked, &TaskPanelPopup::ClaimAll);
    Listen(_finishEpisodeItemsButton->Clicked, &TaskPanelPopup::ClaimAll);
    Listen(_closeButton->Clicked, &TaskPanelPopup::Close);
    _claimTasksWithRv->Promise([](Vec2) {
        for (auto* tasks : Services::All<ITaskController>()) tasks->ProcessReadyTasks(2);
    });
    Listen(_claimTasksWithRv->Watched, [this] { ShowClaimed(2).Forget(); });
    Listen(_claimTasksWithRv->AvailabilityChanged, [this](bool) { ShowButtons(); });
}

void TaskPanelPopup::Open(PopupDataPtr data) {
    auto tasks = std::dynamic_pointer_cast<TasksStateData>(data);
    auto* episode = _tasksDataProvider->CurrentEpisodeConfig();
    if (!tasks || !episode) return _popupManager->CancelOpenAction(Type());
    _taskController = tasks->TaskController;
    _isFinishing = false;
    ++_visit;
    _titleText->SetText("GET READY FOR " + StringUtils::ToUpper(episode->EpisodeNameDisplay));
    _episodeNumberText->SetText("EPISODE " + std::to_string(episode->EpisodeId));
    for (auto& row : std::exchange(_rows, {})) Destroy(row);
    AddRewards(*episode);
    AddRows();
    SortRows(false);
    PopupUi::Open();
}

// ---- what it shows

void TaskPanelPopup::AddRewards(const EpisodeConfig& episode) {
    DestroyChildren(_rewardedItemsParent);
    for (auto& reward : episode.TaskRewards)
        Instantiate<ItemDisplayUI>(_itemDisplayUI, _rewardedItemsParent)
            ->Setup(reward.Count, reward.ItemConfigData->ID);
}

void TaskPanelPopup::AddRows() {
    auto* episode = _tasksDataProvider->CurrentEpisodeConfig();
    for (auto& task : episode->TaskRequirements) {
        if (!_tasksDataProvider->CanDisplayTask(task.OptionId, episode->EpisodeId) ||
            std::ranges::find(_rows, task.OptionId, [](auto& row) { return row->OptionID(); }) != _rows.end())
            continue;
        auto row = Instantiate<HorizontalTaskDetails>(_horizontalTaskDetails, _parent);
        row->Init(task, *_taskController, _tasksDataProvider->IsTaskCompleted(task.OptionId));
        Listen(row->Claimed, &TaskPanelPopup::OnCompleteTask);
        _rows.push_back(row);
    }
    UpdateValues();
}

void TaskPanelPopup::UpdateValues() {
    for (auto& row : _rows) row->UpdateProgress();
    if (CountReady() > 0) _tasksDataProvider->CompleteByKey(PlayerCommonKeys::FirstTaskReadyKey);
    auto claimed = std::ranges::count_if(_rows, [](auto& row) { return row->Completed(); });
    _progressBar->SetValue(_rows.empty() ? 0 : float(claimed) / float(_rows.size()));
    _progressText->SetText(Format("%d/%zu", int(claimed), _rows.size()));
    ShowButtons();
}

void TaskPanelPopup::ShowButtons() {
    bool mayClaim = !_isFinishing && !TutorialFlags::ClaimGrayed;
    bool allReady = std::ranges::all_of(_rows, [](auto& row) { return row->FullyCollected() || row->Completed(); });
    _claimTasksButton->SetActive(mayClaim && CountReady() > 0);
    _claimTasksWithRv->SetActive(mayClaim && CountReady() > 0 && _claimTasksWithRv->IsAvailable());
    _finishEpisodeItemsButton->SetInteractable(mayClaim && allReady);
}

// Tasks that are ready come first, then the other open ones, then the claimed ones.
void TaskPanelPopup::SortRows(bool glide) {
    auto key = [](const Row& row) {
        return std::tuple(!row->Completed(), row->FullyCollected(), row->Completed() ? 0 : row->CountCollected());
    };
    auto sorted = EnumerableExtensions::SortedDown(_rows, key);
    float height = _rowHeight * float(sorted.size());
    _parent->SetSize({_parent->Size().X, height});
    FitPanel(height, !glide);
    for (size_t i = 0; i < sorted.size(); ++i) {
        float y = height / 2 - _rowHeight * (float(i) + 0.5f);
        if (glide) Play(MoveToY(sorted[i], y, 0.3f).Ease(Ease::InOutSine));
        else sorted[i]->GetObject().SetPosition({0, y});
    }
}

// Makes the panel as high as its rows, from four to seven, and adds room for the buttons if there are any when it
// opens.
void TaskPanelPopup::FitPanel(float rows, bool opens) {
    static constexpr float Least = 4, Most = 7;
    if (opens) _withButtons = CountReady() > 0;
    float seen = std::clamp(rows, Least * _rowHeight, Most * _rowHeight);
    _parent->Parent()->SetSize({_parent->Size().X, seen});
    _panel->GetObject().SetSize({_largest.X, _largest.Y - Most * _rowHeight + seen - (_withButtons ? 0 : _rowHeight)});
}

// ---- claiming

Task<> TaskPanelPopup::OnCompleteTask() {
    SfxManager::PlayClip(_taskCompleteSound);
    int visit = _visit;
    co_await RealSeconds(_updateDelay);
    if (visit != _visit) co_return;
    AddRows(); // some tasks only appear after this one
    SortRows(true);
    if (_isFinishing || CountReady() > 0) co_return;
    if (_taskController->IsEpisodeComplete()) co_await ShowClaimed(1);
    else Close();
}

void TaskPanelPopup::ClaimAll() {
    _taskController->ProcessReadyTasks(1);
    ShowClaimed(1).Forget();
}

// Shows the claimed tasks one after the other. They are already paid.
Task<> TaskPanelPopup::ShowClaimed(uint32_t timesCoins) {
    if (_isFinishing) co_return;
    auto noLessons = _ftueDataProvider->BlockFtues();
    int visit = _visit;
    _isFinishing = true;
    ShowButtons();
    for (auto& row : std::vector(_rows)) {
        if (row->Completed() || !_tasksDataProvider->IsTaskCompleted(row->OptionID())) continue;
        row->ShowClaimed(timesCoins);
        co_await GameSeconds(timesCoins > 1 ? 2.5f : 1);
        if (visit != _visit) co_return;
    }
    _isFinishing = false;
    UpdateValues();
    if (CountReady() > 0) co_return; // a task that has just appeared is also ready
    Close();
    OpenEpisodeChest(*_taskController);
}
COMPONENT(TaskPanelPopup)

} // namespace
