#pragma once
#include "Domains/Data/Tasks/TasksSaveData.h"

// The rewards of a finished episode, which may have several rows. RvItemType and RvItemRank change nothing, neither
// here nor in EpisodeSettings, because the chest's bonus comes from GeneralConfiguration::RvMiniGameConfigs.
struct TaskRewardSettings {
    int32_t EpisodeId = 0;
    int32_t OptionId = 0; // number of the row
    std::optional<std::vector<ItemIdAmount>> ItemRewards;
    int32_t RvItemType = 0; // an ItemCollectionGroupType
    int32_t RvItemRank = 0;

    FIELDS(EpisodeId AS("e_id"), OptionId AS("o_id"), ItemRewards AS("r"), RvItemType AS("rv_it"),
           RvItemRank AS("rv_r"))
    bool operator==(const TaskRewardSettings&) const = default;
};

struct EpisodeSettings {
    int32_t EpisodeId = 0; // 1 is the first
    std::vector<TaskSetting> TaskSettings;
    std::vector<TaskRewardSettings> RewardsSetting;
    ItemCollectionGroupType RvItemType{};
    int32_t RvItemRank = 0;

    FIELDS(EpisodeId AS("e_id"), TaskSettings AS("ts"), RewardsSetting AS("rs"), RvItemType AS("rv_it"),
           RvItemRank AS("rv_r"))
    bool operator==(const EpisodeSettings&) const = default;
};

// All episodes as the designer wrote them. TasksService turns them into playable tasks.
struct TasksConfiguration {
    std::vector<::EpisodeSettings> EpisodeSettings;
    FIELDS(EpisodeSettings)
    bool operator==(const TasksConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<TasksConfiguration>(); // compiled once, with its sheet
