#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Tasks/EpisodeConfig.h"
#include "Domains/Data/Tasks/TaskViews.h"

class IGridView;
class IGridViewDataProvider;

// Hands the tasks of the board in. It lives as long as the board's scene; views inject it there.
class ITaskController {
public:
    virtual ~ITaskController() = default;
    static inline Event<> OnFinishedTask;
    static inline Event<const EpisodeConfig*> OnFinishedEpisode; // the next one; null: that was the last

    virtual IGridViewDataProvider* GridViewDataProvider() const = 0;      // null: nobody looks
    virtual const std::map<int32_t, int32_t>& AvailableItems() const = 0; // id and count, board and wardrobe together
    virtual bool CanCompleteTask(int32_t optionId) const = 0;             // open, and all its items are there
    virtual bool IsEpisodeComplete() const = 0;                           // also its hidden tasks
    // Pays the task and takes its items; the caller lets the rewards fly, when it suits what he shows. False: it cannot
    // be handed in (any more). An override pays other coins than the task's own, doubled ones for instance.
    virtual bool ProcessTaskComplete(int32_t optionId, uint32_t coinsOverride = 0) = 0;
    bool ProcessTaskComplete(const ISubTask& task) { return ProcessTaskComplete(task.OptionID()); }
    virtual void ProcessReadyTasks(uint32_t timesCoins) = 0; // all that can be handed in, for so many times their coins

    // Pays all that lies in the episode's chest, and the next episode begins. Before all tasks are done nothing
    // happens.
    virtual void FinishedAllTasks() = 0;

    virtual void ShowEpisodeTasks() = 0; // when the board is drawn: tells TaskEvent::TasksInit and counts
};

class ITaskControllerFactory {
public:
    virtual ~ITaskControllerFactory() = default;
    virtual std::unique_ptr<ITaskController> CreateTaskController(IGridView* gridView) = 0; // null: nobody looks
};
