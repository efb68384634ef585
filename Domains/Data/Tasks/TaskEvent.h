#pragma once
#include "Domains/Data/Core/Observer.h"
#include "engine/core/Record.h"

class ITaskController;

// A task that has just been paid.
struct TaskCompleteData {
    int32_t OptionId = 0;                          // unique within the episode
    std::map<int32_t, int32_t> ItemsToBeCollected; // by item id: how many the task has used up
};

// Nothing fires TaskFinishedSubTask, TaskFinishedAllSubTasks, TaskBarTap and TaskForceComplete yet.
ENUM(TaskEvent, TasksInit = 0, TasksProgress = 1, TaskFinishedSubTask = 2, TaskFinishedAllSubTasks = 3,
     TaskCompleted = 4, TasksAvailableToFinish = 5, TaskBarTap = 6, TaskForceComplete = 7, TaskVerifyAvailableItems = 8,
     EpisodeStarted = 9, EpisodeCompleted = 10)

template <> struct Carried<TaskEvent::TasksInit> : With<ITaskController*> {};
// By item id: how many the player has.
template <> struct Carried<TaskEvent::TasksProgress> : With<std::map<int32_t, int32_t>> {};
template <> struct Carried<TaskEvent::TaskCompleted> : With<TaskCompleteData> {};
template <> struct Carried<TaskEvent::TasksAvailableToFinish> : With<int32_t> {}; // how many tasks can be finished
template <> struct Carried<TaskEvent::EpisodeStarted> : With<int32_t> {};         // episode id
template <> struct Carried<TaskEvent::EpisodeCompleted> : With<int32_t> {};
using TasksObserver = Observer<TaskEvent>;
