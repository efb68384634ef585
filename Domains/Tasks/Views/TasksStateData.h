#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Tasks/ITaskController.h"

// What the panel with all tasks is opened with. Which tasks there are it asks itself: some appear with others' end.
class TasksStateData : public PopupData {
public:
    explicit TasksStateData(ITaskController& taskController) : TaskController(&taskController) {}
    ITaskController* TaskController;
};

// At the end of an episode, from the row of tasks or from the panel: once, whoever asks.
void OpenEpisodeChest(ITaskController& taskController);
