#pragma once
#include "Domains/Data/Tasks/Configs/TasksConfiguration.h"

// Different values for existing episodes, tasks and rewards. Values that an override leaves out don't change.
struct TaskSettingOverride {
    int32_t OptionId = 0;
    std::optional<::ItemDepartmentType> ItemDepartmentType;
    std::optional<uint32_t> CoinsRewards, XpRewards;
    std::optional<std::vector<ItemCollectionType>> CollectionTypesOverrides;
    std::optional<std::vector<ItemRankAmount>> RequiredTaskItemsConfig;
    FIELDS(OptionId, ItemDepartmentType, CoinsRewards, XpRewards, CollectionTypesOverrides, RequiredTaskItemsConfig)
    bool operator==(const TaskSettingOverride&) const = default;
};

struct TaskRewardSettingOverride {
    int32_t OptionId = 0;
    std::optional<std::vector<ItemIdAmount>> ItemRewards; // an empty list changes nothing
    std::optional<int32_t> RvItemType, RvItemRank;
    FIELDS(OptionId, ItemRewards, RvItemType, RvItemRank)
    bool operator==(const TaskRewardSettingOverride&) const = default;
};

struct EpisodeSettingsOverride {
    int32_t EpisodeId = 0;
    std::vector<TaskSettingOverride> TaskSettingOverrides;
    std::vector<TaskRewardSettingOverride> RewardSettingOverrides;
    std::optional<ItemCollectionGroupType> RvItemType;
    std::optional<int32_t> RvItemRank;
    FIELDS(EpisodeId, TaskSettingOverrides, RewardSettingOverrides, RvItemType, RvItemRank)
    bool operator==(const EpisodeSettingsOverride&) const = default;
};

struct TasksConfigurationOverride {
    std::vector<EpisodeSettingsOverride> EpisodeOverrides;
    FIELDS(EpisodeOverrides)
    bool operator==(const TasksConfigurationOverride&) const = default;
};

struct EpisodeUtils {
    static void ApplyTaskConfigurationOverrides(TasksConfiguration& configuration,
                                                const TasksConfigurationOverride& overrides);
    static TasksConfigurationOverride GenerateOverrides(const TasksConfiguration& base,
                                                        const TasksConfiguration& changed);
};
