#pragma once
#include "Domains/Data/Tasks/TasksSaveData.h"

class IGridDataProvider;
class ITasksDataProvider;

// Which of the items that a task needs are on the board. The wardrobe doesn't count. The constructor computes
// everything.
struct TaskRequirementProgressState {
    TaskRequirementProgressState(const TaskRequirement& task, const ITasksDataProvider& tasks,
                                 const IGridDataProvider& board);

    ::TaskRequirement TaskRequirement;
    ItemTaskReadyStatus TaskReadyStatus{}; // NotReady for a completed task
    bool IsCompleted = false;
    std::vector<int32_t> NeededItemIds; // the items that are still missing
};
