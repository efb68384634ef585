#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/core/Format.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// The tile beside the tasks: how many of the episode's tasks are done.
class EpisodeTile : public Component {
    void Start() override {
        TasksObserver::AddListener<TaskEvent::TaskCompleted>(this, [this](const TaskCompleteData&) { Show(); });
        TasksObserver::AddListener<TaskEvent::TasksInit>(this, [this](ITaskController*) { Show(); });
        Show();
    }
    void Show() {
        if (!_tasks->CurrentEpisodeConfig()) // that was the last one
            UiEventsObserver::FireEvent<UIEvents::UiPopOutElementToggle>(PopUpElementType::EpisodeBar, false);
        int done = int(_tasks->CompletedTasks().size());
        int all = std::max(int(_tasks->CurrentDepartmentTasks().size()), done);
        _count->SetText(Format("%d/%d", done, all));
        _name->SetText(Format("Ep. %d", int(_tasks->CurrentEpisodeId())));
        Play(FillTo(_progress, all ? float(done) / float(all) : 0, 0.5f).Ease(Ease::OutSine));
    }
    Ref<Label> _count, _name;
    Ref<Image> _progress;
    DESIGN(Component, _count, _name, _progress)
    Inject<ITasksDataProvider> _tasks;
};
COMPONENT(EpisodeTile)

} // namespace
