// The first five clients: make what they want and hand it over.
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/Tutorial/Views/Lessons.h"
#include "Domains/Tutorial/Views/Main/BaseMainTutorialHandler.h"

namespace {

// The hand shows each step towards the thing that the client wants; from the third client on, only if the player
// pauses. Then a light falls on the thing, and then on the client. For the first client, everything else stays dark
// until the thing is handed over. Later clients leave the player free. Serving any client ends the lesson.
class TaskTutorialHandler : public BaseMainTutorialHandler {
public:
    TaskTutorialHandler(const char* taskKey, int client)
        : BaseMainTutorialHandler(1), _taskKey(taskKey), _stops(client == 1), _waitsForPause(client > 2) {}

    Task<bool> Teach() override {
        _idle = false;
        _claimed = _scope->Heard<TaskEvent::TaskCompleted>();
        _scope->Listen(_inputIdleTimer->OnPlayerIdle, [this](bool idle) { _idle = idle; });
        co_await Begin();
        while (!Claimed() && FindTask()) {
            co_await Collect();
            if (IsReady()) co_await HandIn();
            _scope->GiveBack();
        }
        ReportCompleted(); // quick players serve the client before this step is shown
        for (auto& hamper : _gridDataProvider->FindItemsWithId<CaseGridItem>(FirstCaseId))
            hamper->ResetAvailableItems(false); // so that nobody has to wait for a case in the first episode
        co_return true;
    }

protected:
    virtual Task<> Begin() { co_return; }
    bool Claimed() const { return *_claimed; }

    const TaskRequirement* FindTask() const { // null if the task is done or isn't in the sheet
        auto* row = OnBoardingSetting();
        for (auto& task : _tasksDataProvider->CurrentDepartmentTasks())
            if (task.EpisodeId == row->TaskEpisodeId && task.OptionId == row->TaskOptionId)
                return _tasksDataProvider->IsTaskCompleted(task.OptionId) ? nullptr : &task;
        return nullptr;
    }
    std::shared_ptr<CaseGridItem> FindCase() const {
        auto* task = FindTask();
        return task ? NextStep::CaseFor(*task) : nullptr;
    }

private:
    bool IsReady() const {
        auto* task = FindTask();
        return task && _taskController->CanCompleteTask(task->OptionId);
    }

    Task<> Collect() {
        _scope->Hold(TutorialFlags::BlockSaleAndUnmerge.Hold());
        co_await When([this] {
            auto* task = FindTask();
            bool helps = task && (_idle || !_waitsForPause);
            Show(helps ? NextStep::For(*task) : NextStep::Items());
            return Claimed() || !task || IsReady();
        });
        _scope->StopHand();
    }

    // The hand selects a thing for sale, and then taps "Sell". If the thing was already selected when the board became
    // full, this button isn't there yet, and the hand taps the thing once more.
    void Show(const NextStep::Items& step) {
        bool isSelected = !step.empty() && step.front() == NextStep::Sale() && step.front()->PreviouslyClicked();
        auto sell = isSelected ? FindTagged(UiTagType::SellItem) : Ref<Object>();
        if (!sell) _scope->PointAt(step);
        else if (!_sells) _scope->TapAt(sell);
        _sells = bool(sell);
    }

    void ReportCompleted() {
        if (_ftueDataProvider->IsCompletedKey(_taskKey)) return;
        LogGameEvent(_taskKey);
        _ftueDataProvider->CompleteByKey(_taskKey);
    }

    Task<> HandIn() {
        if (_stops) StopAllElse();
        else _scope->Dim();
        _scope->ShowSeeThrough(Spot(_gridDataProvider->FindItemWithId(FindTask()->NeededItemIds.front())));
        auto isOver = [this] { return Claimed() || !IsReady(); };
        if (co_await Until(isOver, RealSeconds(_stops ? 1.5f : 1.f))) co_return;
        ReportCompleted();
        Ref<Object> client;
        bool comes = co_await Until([&] { return bool(client = FindReadyClient()); }, RealSeconds(5));
        if (!comes) co_return;
        _scope->HideSeeThrough();
        if (!_ftueDataProvider->GetFtueDialogue(_taskKey).empty()) _scope->Say(_taskKey);
        for (auto* part : client->Children()) _scope->Lift(part);
        _scope->TapAt(client->Find("serve"));
        co_await When([&] { return isOver() || !client; });
    }
    void StopAllElse() {
        _scope->BlockPopups();
        _scope->Hold(TutorialFlags::ClaimGrayed.Hold());
        _scope->Darken(true);
    }
    Ref<Object> FindReadyClient() const {
        for (auto& tagged : _viewTagService->GetAll(UiTagType::TaskBarItem)) {
            auto card = tagged->Container();
            auto task = card->Get<ISubTask>();
            if (task && task->Completed() && card->Find("serve")->ActiveInTree()) return card;
        }
        return {};
    }

    std::string _taskKey;
    bool _stops, _waitsForPause, _idle = false;
    bool _sells = false;            // the hand taps "Sell"
    std::shared_ptr<bool> _claimed; // true once any task is done
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<ITaskController> _taskController;
    Inject<IInputIdleTimer> _inputIdleTimer;
    Inject<IViewTagService> _viewTagService;
};

// The player has to go back to the case first.
struct SecondTaskTutorialHandler : TaskTutorialHandler {
    using TaskTutorialHandler::TaskTutorialHandler;

    Task<> Begin() override {
        auto given = _scope->Heard<ItemEvent::ItemCaseTap>();
        // The client wants something that is made from the thing on the board.
        _scope->Hold(TutorialFlags::BlockSaleAndUnmerge.Hold());
        co_await RealSeconds(2); // the first client is leaving
        auto giver = FindCase();
        if (*given || !NextStep::CanBeTapped(giver)) co_return;
        _scope->Dim();
        _scope->Show({giver}, Key());
        co_await When([&] { return *given || Claimed() || !NextStep::CanBeTapped(giver); });
        _scope->GiveBack();
    }
};

} // namespace

void AddTaskLessons(Services& services) {
    AddLesson<TaskTutorialHandler>(services, "FTUE_first_task_claimed", "FTUE_first_task_completed", 1);
    AddLesson<SecondTaskTutorialHandler>(services, "FTUE_second_task_claimed", "FTUE_second_task_completed", 2);
    AddLesson<TaskTutorialHandler>(services, "FTUE_third_task_claimed", "FTUE_third_task_completed", 3);
    AddLesson<TaskTutorialHandler>(services, "FTUE_fourth_task_claimed", "FTUE_fourth_task_completed", 4);
    AddLesson<TaskTutorialHandler>(services, "FTUE_fifth_task_claimed", "FTUE_fifth_task_completed", 5);
}
