#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Tasks/EpisodeConfig.h"
#include "Domains/Data/Tasks/TaskViews.h"

class IGridView;
class IGridViewDataProvider;

// Completes the tasks of the board. It exists as long as the board's scene, whose views inject it.
class ITaskController {
public:
    virtual ~ITaskController() = default;
    static inline Event<> OnFinishedTask;
    static inline Event<const EpisodeConfig*> OnFinishedEpisode; // the next episode; null after the last one

    virtual IGridViewDataProvider* GridViewDataProvider() const = 0; // null without a view
    // Item id and number; on the board and in the wardrobe together.
    virtual const std::map<int32_t, int32_t>& AvailableItems() const = 0;
    virtual bool CanCompleteTask(int32_t optionId) const = 0; // true if the task is open and all its items are there
    virtual bool IsEpisodeComplete() const = 0; // true if all its tasks are done, even those that never appeared
    // Pays the task and takes its items. The caller lets the rewards fly. Returns false if the task can't be completed,
    // or not any more. `coinsOverride` replaces the task's own coins, for example to double them.
    virtual bool ProcessTaskComplete(int32_t optionId, uint32_t coinsOverride = 0) = 0;
    bool ProcessTaskComplete(const ISubTask& task) { return ProcessTaskComplete(task.OptionID()); }
    // Completes all tasks that are ready, for so many times their coins.
    virtual void ProcessReadyTasks(uint32_t timesCoins) = 0;

    // Pays everything in the episode's chest and begins the next episode. Does nothing before all tasks are done.
    virtual void FinishedAllTasks() = 0;

    virtual void ShowEpisodeTasks() = 0; // when the board is drawn: fires TaskEvent::TasksInit and counts the items
};

class ITaskControllerFactory {
public:
    virtual ~ITaskControllerFactory() = default;
    virtual std::unique_ptr<ITaskController> CreateTaskController(IGridView* gridView) = 0; // null without a view
};
