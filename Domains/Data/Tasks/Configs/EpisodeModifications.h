#pragma once
#include "Domains/Data/Tasks/Configs/TasksConfiguration.h"

// The difference between two configurations. Unlike an override, it can also add and remove tasks and rewards.
template <class Row> struct ModificationEntry {
    Row Original, Modified;
    FIELDS(Original, Modified)
    bool operator==(const ModificationEntry&) const = default;
};

struct TaskSettingModifications {
    std::vector<ModificationEntry<TaskSetting>> ModifiedTasks;
    std::vector<TaskSetting> AddedTasks, RemovedTasks;
    FIELDS(ModifiedTasks, AddedTasks, RemovedTasks)
    bool operator==(const TaskSettingModifications&) const = default;
};

struct TaskRewardModifications {
    std::vector<ModificationEntry<TaskRewardSettings>> ModifiedRewards;
    std::vector<TaskRewardSettings> AddedRewards, RemovedRewards;
    FIELDS(ModifiedRewards, AddedRewards, RemovedRewards)
    bool operator==(const TaskRewardModifications&) const = default;
};

struct EpisodeSettingsModification {
    int32_t EpisodeId = 0;
    std::optional<ItemCollectionGroupType> RvItemType;
    std::optional<int32_t> RvItemRank;
    TaskSettingModifications TaskModifications;
    TaskRewardModifications RewardModifications;
    FIELDS(EpisodeId, RvItemType, RvItemRank, TaskModifications, RewardModifications)
    bool operator==(const EpisodeSettingsModification&) const = default;
};

struct TasksConfigurationModification {
    std::vector<EpisodeSettingsModification> EpisodeModifications;
    FIELDS(EpisodeModifications)
    bool operator==(const TasksConfigurationModification&) const = default;
};

struct EpisodeConfigurationUtils {
    static TasksConfigurationModification GenerateModifications(const TasksConfiguration& base,
                                                                const TasksConfiguration& changed);
    // Throws if an episode would have no tasks or no rewards, or if a task would pay nothing. That episode then stays
    // unchanged.
    static void ApplyModifications(TasksConfiguration& configuration,
                                   const TasksConfigurationModification& modification);
};
