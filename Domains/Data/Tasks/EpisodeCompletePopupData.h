#pragma once
#include "Domains/Data/Items/ItemValues.h"
#include "Domains/Data/Popups/PopupData.h"

class ITaskController;

class EpisodeCompletePopupData : public PopupData {
public:
    EpisodeCompletePopupData(std::vector<ItemConfigAmount> wonItems, std::string episodeName,
                             ITaskController* taskController)
        : WonItems(std::move(wonItems)), EpisodeName(std::move(episodeName)), TaskController(taskController) {}
    std::vector<ItemConfigAmount> WonItems;
    std::string EpisodeName;
    ITaskController* TaskController; // null if developers only look at the chest: nothing is paid
};
