#pragma once
#include "Domains/Data/Items/ItemValues.h"
#include "Domains/Data/Tasks/TasksSaveData.h"

// One episode as it is played: its tasks name real items.
struct EpisodeConfig {
    int32_t EpisodeId = 0;
    std::string EpisodeNameDisplay;
    std::vector<TaskRequirement> TaskRequirements;
    std::vector<ItemConfigAmount> TaskRewards; // paid when all tasks are done
    ItemCollectionGroupType RvItemType{};      // a video adds a random item of it
    int32_t RvItemRank = 0;                    // 0: no such item
};
