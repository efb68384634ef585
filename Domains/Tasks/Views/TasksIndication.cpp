#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Tutorial/Views/TutorialUI.h"

namespace {

// After the lessons about them, in the second and the third episode, the hand still shows that a client can be served.
class TasksIndication : public Component {
    static constexpr const char* Source = "TasksIndication";

    void Created() override { TasksObserver::AddListener<TaskEvent::TasksAvailableToFinish>(this, &TasksIndication::AvailableTasks); }
    void AvailableTasks(const int32_t& count) {
        int32_t episode = _tasksDataProvider->CurrentEpisodeId();
        if (count < 1 || episode < 2 || episode > 3) _tutorialUI->StopAnimatingHand(Source);
        else if (_tutorialUI->ActiveSource() != Source) _tutorialUI->SimulateDoubleTapping(ViewAnchorType::TaskBarCompleteUi, Source);
    }
    Ref<TutorialUI> _tutorialUI;
    DESIGN(Component, _tutorialUI)
    Inject<ITasksDataProvider> _tasksDataProvider;
};
COMPONENT(TasksIndication)

} // namespace
