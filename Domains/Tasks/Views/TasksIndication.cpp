#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Tutorial/Views/NextStep.h"
#include "Domains/Tutorial/Views/TutorialUI.h"

namespace {

// In the second and third episode, after the lessons about clients, the hand still shows that a client can be served.
// Until the basic lessons are over, it also helps players who pause on the way there.
class TasksIndication : public Component {
    static constexpr const char* Source = "TasksIndication";

    void Created() override {
        TasksObserver::AddListener<TaskEvent::TasksAvailableToFinish>(this, &TasksIndication::AvailableTasks);
        Listen(_inputIdleTimer->OnPlayerIdle, &TasksIndication::OnPlayerIdle);
        Listen(_popupManager->OnPopupEvent, &TasksIndication::OnPopup);
    }
    void AvailableTasks(const int32_t& count) {
        bool shows = count > 0 && Helps(_tasksDataProvider->CurrentEpisodeId());
        if (shows == _showsClient && (!shows || _tutorialUI->ActiveSource() == Source)) return;
        _showsClient = shows;
        if (shows) _tutorialUI->SimulateDoubleTapping(ViewAnchorType::TaskBarCompleteUi, Source);
        else _tutorialUI->StopAnimatingHand(Source);
    }
    void OnPlayerIdle(bool idle) {
        if (_showsClient) return;
        auto step = idle ? FindNextStep() : NextStep::Items();
        if (!step.empty()) _tutorialUI->PointAt(step, Source);
        else if (auto present = idle ? FindNeededPresent() : Ref<Object>())
            _tutorialUI->SimulateDoubleTapping(present, Source);
        else _tutorialUI->StopAnimatingHand(Source);
    }
    // In the panel with all tasks, the hand points at the button that claims them.
    Task<> OnPopup(PopupType popup, bool isOpen) {
        if (popup != PopupType::Tasks || !_showsClient || _ftueDataProvider->FinishedTutorial()) co_return;
        if (!isOpen) co_return _tutorialUI->SimulateDoubleTapping(ViewAnchorType::TaskBarCompleteUi, Source);
        co_await GameSeconds(0.5f);
        // The panel was closed before it was fully open.
        if (!_popupManager->IsPresentingPopupOfType(PopupType::Tasks)) co_return;
        auto video = ViewAnchorType::TaskPanelRvUi;
        auto button = Inject<IViewAnchorService>()->Get(video) ? video : ViewAnchorType::TaskPanelCompleteUi;
        _tutorialUI->SimulateDoubleTapping(button, Source, PopupUi::CurrentMaxLayer() + 1);
    }
    // Items that can be merged for one of the clients. If there are none, a case that gives more.
    NextStep::Items FindNextStep() const {
        if (_ftueDataProvider->FinishedTutorial()) return {};
        NextStep::Items best;
        for (auto* task : OpenTasks())
            if (auto step = NextStep::For(*task); step.size() > best.size()) best = step;
        return best;
    }
    // If no case on the board gives what the clients want, it must be among the presents.
    Ref<Object> FindNeededPresent() const {
        auto tasks = OpenTasks();
        bool hasCase = std::ranges::any_of(tasks, [](auto* task) { return bool(NextStep::CaseFor(*task)); });
        auto presents = Inject<IViewTagService>()->Get(UiTagType::Gift);
        if (!presents || tasks.empty() || hasCase || Inject<IGridDataProvider>()->IsGridFull()) return {};
        return presents->Container();
    }
    std::vector<const TaskRequirement*> OpenTasks() const {
        std::vector<const TaskRequirement*> open;
        if (!Helps(_tasksDataProvider->CurrentEpisodeId())) return open;
        for (auto& task : _tasksDataProvider->CurrentDepartmentTasks())
            if (_tasksDataProvider->IsOpen(task)) open.push_back(&task);
        return open;
    }
    static bool Helps(int32_t episode) { return episode > 1 && episode < 4; }

    Ref<TutorialUI> _tutorialUI;
    DESIGN(Component, _tutorialUI)
    bool _showsClient = false;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IInputIdleTimer> _inputIdleTimer;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(TasksIndication)

// The anchor of a button that isn't always visible. It only answers while the button can be seen.
class TasksBarAnchorSubscriberView : public Component, public IViewAnchorProvider {
    void Created() override { _anchors->Subscribe(_type, this); }
    void Destroyed() override { _anchors->UnSubscribe(_type, this); }
    std::optional<Vec2> Get(ViewAnchorType) const override {
        if (!GetObject().ActiveInTree()) return {};
        return GetObject().WorldPosition();
    }
    ViewAnchorType _type{};
    DESIGN(Component, _type)
    Inject<IViewAnchorService> _anchors;
};
COMPONENT(TasksBarAnchorSubscriberView)

} // namespace
