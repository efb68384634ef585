// Script commands that change the board or wait for it.
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Support/DebugEvents.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/GameBoard/Play/PlayedState.h"
#include "Domains/GameBoard/Views/GameManager.h"
#include "engine/core/Files.h"
#include "engine/scene/Scenes.h"
#include "tools/play/Commands.h"

static PlayPlace cell("cell", [](const std::string& which) {
    Int2 cell;
    if (std::sscanf(which.c_str(), "%d,%d", &cell.X, &cell.Y) != 2 || !IGridDataProvider::IsInsideGrid(cell))
        throw PlayFault("\"" + which + "\" is not a cell. Give a column and a row from the lower left, like 2,4");
    for (auto* board : Services::All<IGridViewDataProvider>()) return board->GetAdjustedWorldPosition(cell);
    throw PlayFault("this scene has no board");
});

static PlayQuestion state("state", "FILE.json: saves the whole game of the board",
                          [](PlayCall& call) { WriteFile(call.Rest(), ToJson(PlayedState::Now(), true) + "\n"); });

static PlayCommand load("load", "FILE.json: continues with that state", [](PlayCall& call) -> PlayStep {
    PlayedState state;
    std::vector<std::string> faults;
    auto file = call.Rest();
    auto text = ReadFile(file);
    if (!text) throw PlayFault("there is no file " + file);
    if (!FromJson(*text, state, &faults)) throw PlayFault(file + ": " + faults.front());
    state.SetUp();
    Scenes::Enter(Scenes::Current());
    return {};
});

static PlayCommand scene("scene", "NAME: opens that scene", [](PlayCall& call) -> PlayStep {
    Scenes::Enter(call.Word());
    return {};
});

static void GoToEpisode(int32_t episode) {
    Inject<ITasksDataProvider> tasks;
    if (tasks->CurrentEpisodeId() == episode) return;
    if (episode < 1 || episode > tasks->MaxEpisodeId() + 1)
        throw PlayFault("there is no episode " + std::to_string(episode));
    while (tasks->CurrentEpisodeId() != episode) {
        tasks->ClearCompletedTasks();
        tasks->SetCurrentEpisode(tasks->CurrentEpisodeId() < episode ? tasks->CurrentEpisodeId() + 1 : episode);
        TasksObserver::FireEvent<TaskEvent::EpisodeStarted>(tasks->CurrentEpisodeId());
    }
    for (auto* board : Services::All<ITaskController>()) board->ShowEpisodeTasks();
}

static void FinishTask(int32_t option) {
    Inject<ITasksDataProvider> tasks;
    if (tasks->IsTaskCompleted(option)) return;
    tasks->MarkTaskComplete(option);
    TasksObserver::FireEvent<TaskEvent::TaskCompleted>(TaskCompleteData{option, {}});
}

static void BeginNextEpisode() { // does nothing until the current episode is complete
    for (auto* board : Services::All<ITaskController>())
        if (board->IsEpisodeComplete()) board->ShowEpisodeTasks();
}

static PlayCommand episode("episode", "E TASK: makes E the current one, with its tasks up to TASK done",
                           [](PlayWords& call) -> PlayStep {
                               GoToEpisode(int32_t(call.Number()));
                               auto last = int32_t(call.Number(0));
                               for (int32_t option = 1; option <= last; ++option) FinishTask(option);
                               BeginNextEpisode();
                               return {};
                           });

static PlayCommand finishEpisode("finishepisode", "completes all tasks of the episode and begins the next one",
                                 [](PlayWords&) -> PlayStep {
                                     Inject<ITasksDataProvider> tasks;
                                     for (auto& task : std::vector(tasks->CurrentDepartmentTasks()))
                                         FinishTask(task.OptionId);
                                     BeginNextEpisode();
                                     return {};
                                 });

static PlayCommand automerge("automerge", "merges every pair on the board once", [](PlayWords&) -> PlayStep {
    DebugObserver::FireEvent<DebugEvents::AutoMerge>(Ref<IInteractable>());
    return {};
});

static PlayCommand emptyCase("emptycase", "opens the popup of an empty case", [](PlayCall&) -> PlayStep {
    for (auto* view : Services::All<IGridView>())
        if (auto* board = dynamic_cast<GameManager*>(view)) board->ShowEmptyCasePopup();
    return {};
});

static PlayCommand tidy("tidy", "tidies up the board", [](PlayWords&) -> PlayStep {
    ItemObserver::FireEvent(ItemEvent::ItemsTidyUpRequest);
    return [input = Inject<IInputService>()](float seconds) {
        if (seconds > 10) throw PlayFault("the board takes no touches");
        return input->InputActive();
    };
});
