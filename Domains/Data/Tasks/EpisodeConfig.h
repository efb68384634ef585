#pragma once
#include "Domains/Data/Items/ItemValues.h"
#include "Domains/Data/Tasks/TasksSaveData.h"

// One playable episode. Its tasks name exact items.
struct EpisodeConfig {
    int32_t EpisodeId = 0;
    std::string EpisodeNameDisplay;
    std::vector<TaskRequirement> TaskRequirements;
    std::vector<ItemConfigAmount> TaskRewards; // paid when all tasks are done
    // These two change nothing, because the chest's bonus comes from GeneralConfiguration::RvMiniGameConfigs.
    ItemCollectionGroupType RvItemType{};
    int32_t RvItemRank = 0;
};
