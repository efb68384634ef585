#pragma once
#include "Domains/Data/Tasks/TasksSaveData.h"

class IGridDataProvider;
class ITasksDataProvider;

// How far the board (not the wardrobe) holds what a task needs. Worked out when it is made.
struct TaskRequirementProgressState {
    TaskRequirementProgressState(const TaskRequirement& task, const ITasksDataProvider& tasks,
                                 const IGridDataProvider& board);

    ::TaskRequirement TaskRequirement;
    ItemTaskReadyStatus TaskReadyStatus{}; // of a completed one: not ready
    bool IsCompleted = false;
    std::vector<int32_t> NeededItemIds; // still missing
};
