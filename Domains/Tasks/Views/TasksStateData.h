#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Tasks/ITaskController.h"

// The data that opens the panel with all tasks. The panel asks for the tasks itself, because some appear when others
// are done.
class TasksStateData : public PopupData {
public:
    explicit TasksStateData(ITaskController& taskController) : TaskController(&taskController) {}
    ITaskController* TaskController;
};

// Opens the chest at the end of an episode. The row of clients and the panel both call this, but the chest opens only
// once.
void OpenEpisodeChest(ITaskController& taskController);
