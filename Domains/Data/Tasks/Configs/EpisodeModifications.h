#pragma once
#include "Domains/Data/Tasks/Configs/TasksConfiguration.h"

// The difference between two configurations: unlike an override it adds and removes tasks and rewards.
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
    // Throws when an episode would be left without tasks or rewards, or a task without pay; that episode stays as it
    // was.
    static void ApplyModifications(TasksConfiguration& configuration,
                                   const TasksConfigurationModification& modification);
};
