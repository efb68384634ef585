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
    // Pays the task, takes its items and shows the rewards flying. False: it cannot be handed in (any more). An
    // override pays other coins than the task's own, doubled ones for instance. Without positions the caller lets the
    // rewards fly himself, when it suits what he shows.
    virtual bool ProcessTaskComplete(int32_t optionId, std::optional<Vec2> xpPosition,
                                     std::optional<Vec2> coinsPosition, uint32_t coinsOverride = 0) = 0;
    bool ProcessTaskComplete(const ISubTask& task) { return ProcessTaskComplete(task.OptionID(), {}, {}); }

    // The chest pays item by item, then the next episode begins. Before all tasks are done nothing happens.
    virtual void CollectEpisodeReward(const ItemConfigAmount& reward, Vec2 position,
                                      RewardPart part = RewardPart::DataAndView) = 0;
    virtual void FinishedAllTasks() = 0;

    virtual void ShowEpisodeTasks() = 0; // when the board is drawn: tells TaskEvent::TasksInit and counts
};

class ITaskControllerFactory {
public:
    virtual ~ITaskControllerFactory() = default;
    virtual std::unique_ptr<ITaskController> CreateTaskController(IGridView* gridView) = 0; // null: nobody looks
};
