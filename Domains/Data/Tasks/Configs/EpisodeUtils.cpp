#include "Domains/Data/Tasks/Configs/EpisodeModifications.h"
#include "Domains/Data/Tasks/Configs/EpisodeOverrides.h"
#include "engine/core/Format.h"

template <class Rows, class Row> static auto* Find(Rows& rows, int32_t Row::* id, int32_t value) {
    auto found = std::ranges::find(rows, value, id);
    return found == rows.end() ? nullptr : &*found;
}
template <class T, class V> static void Take(const std::optional<T>& value, V& into) {
    if (value) into = *value;
}
template <class T, class V> static void TakeChange(const V& base, const V& changed, T& into) {
    if (!(base == changed)) into = changed;
}

// ---- overrides

static void Apply(const TaskSettingOverride& change, TaskSetting& task) {
    Take(change.ItemDepartmentType, task.ItemDepartmentType);
    Take(change.CoinsRewards, task.CoinsRewards);
    Take(change.XpRewards, task.XpRewards);
    Take(change.CollectionTypesOverrides, task.CollectionTypesOverrides);
    Take(change.RequiredTaskItemsConfig, task.RequiredTaskItemsConfig);
}
static void Apply(const TaskRewardSettingOverride& change, TaskRewardSettings& reward) {
    if (change.ItemRewards && !change.ItemRewards->empty()) reward.ItemRewards = change.ItemRewards;
    Take(change.RvItemType, reward.RvItemType);
    Take(change.RvItemRank, reward.RvItemRank);
}

void EpisodeUtils::ApplyTaskConfigurationOverrides(TasksConfiguration& configuration,
                                                   const TasksConfigurationOverride& overrides) {
    for (auto& change : overrides.EpisodeOverrides) {
        auto* episode = Find(configuration.EpisodeSettings, &EpisodeSettings::EpisodeId, change.EpisodeId);
        if (!episode) continue;
        Take(change.RvItemType, episode->RvItemType);
        Take(change.RvItemRank, episode->RvItemRank);
        for (auto& task : change.TaskSettingOverrides)
            if (auto* row = Find(episode->TaskSettings, &TaskSetting::OptionId, task.OptionId)) Apply(task, *row);
        for (auto& reward : change.RewardSettingOverrides)
            if (auto* row = Find(episode->RewardsSetting, &TaskRewardSettings::OptionId, reward.OptionId))
                Apply(reward, *row);
    }
}

static TaskSettingOverride Difference(const TaskSetting& base, const TaskSetting& changed) {
    TaskSettingOverride change{.OptionId = changed.OptionId};
    TakeChange(base.ItemDepartmentType, changed.ItemDepartmentType, change.ItemDepartmentType);
    TakeChange(base.CoinsRewards, changed.CoinsRewards, change.CoinsRewards);
    TakeChange(base.XpRewards, changed.XpRewards, change.XpRewards);
    TakeChange(base.CollectionTypesOverrides, changed.CollectionTypesOverrides, change.CollectionTypesOverrides);
    TakeChange(base.RequiredTaskItemsConfig, changed.RequiredTaskItemsConfig, change.RequiredTaskItemsConfig);
    return change;
}
static TaskRewardSettingOverride Difference(const TaskRewardSettings& base, const TaskRewardSettings& changed) {
    TaskRewardSettingOverride change{.OptionId = changed.OptionId};
    TakeChange(base.ItemRewards, changed.ItemRewards, change.ItemRewards);
    TakeChange(base.RvItemType, changed.RvItemType, change.RvItemType);
    TakeChange(base.RvItemRank, changed.RvItemRank, change.RvItemRank);
    return change;
}
template <class Row, class Change>
static void AddDifferences(const std::vector<Row>& base, const std::vector<Row>& changed, std::vector<Change>& into) {
    for (auto& row : changed)
        if (auto* before = Find(base, &Row::OptionId, row.OptionId); before && !(*before == row))
            into.push_back(Difference(*before, row));
}

TasksConfigurationOverride EpisodeUtils::GenerateOverrides(const TasksConfiguration& base,
                                                           const TasksConfiguration& changed) {
    TasksConfigurationOverride overrides;
    for (auto& episode : changed.EpisodeSettings) {
        auto* before = Find(base.EpisodeSettings, &EpisodeSettings::EpisodeId, episode.EpisodeId);
        if (!before) continue;
        EpisodeSettingsOverride change{.EpisodeId = episode.EpisodeId};
        TakeChange(before->RvItemType, episode.RvItemType, change.RvItemType);
        TakeChange(before->RvItemRank, episode.RvItemRank, change.RvItemRank);
        AddDifferences(before->TaskSettings, episode.TaskSettings, change.TaskSettingOverrides);
        AddDifferences(before->RewardsSetting, episode.RewardsSetting, change.RewardSettingOverrides);
        if (!(change == EpisodeSettingsOverride{.EpisodeId = episode.EpisodeId}))
            overrides.EpisodeOverrides.push_back(change);
    }
    return overrides;
}

// ---- modifications

template <class Row>
static void Compare(const std::vector<Row>& base, const std::vector<Row>& changed,
                    std::vector<ModificationEntry<Row>>& modified, std::vector<Row>& added, std::vector<Row>& removed) {
    for (auto& row : base) {
        auto* after = Find(changed, &Row::OptionId, row.OptionId);
        if (!after) removed.push_back(row);
        else if (!(*after == row)) modified.push_back({row, *after});
    }
    for (auto& row : changed)
        if (!Find(base, &Row::OptionId, row.OptionId)) added.push_back(row);
}

template <class Row>
static void Apply(std::vector<Row>& rows, const std::vector<ModificationEntry<Row>>& modified,
                  const std::vector<Row>& added, const std::vector<Row>& removed) {
    for (auto& gone : removed) std::erase_if(rows, [&](auto& row) { return row.OptionId == gone.OptionId; });
    for (auto& change : modified)
        if (auto* row = Find(rows, &Row::OptionId, change.Modified.OptionId)) *row = change.Modified;
    rows.insert(rows.end(), added.begin(), added.end());
}

TasksConfigurationModification EpisodeConfigurationUtils::GenerateModifications(const TasksConfiguration& base,
                                                                                const TasksConfiguration& changed) {
    TasksConfigurationModification all;
    for (auto& episode : changed.EpisodeSettings) {
        auto* before = Find(base.EpisodeSettings, &EpisodeSettings::EpisodeId, episode.EpisodeId);
        if (!before || *before == episode) continue;
        auto& change = all.EpisodeModifications.emplace_back();
        change.EpisodeId = episode.EpisodeId;
        TakeChange(before->RvItemType, episode.RvItemType, change.RvItemType);
        TakeChange(before->RvItemRank, episode.RvItemRank, change.RvItemRank);
        auto& tasks = change.TaskModifications;
        Compare(before->TaskSettings, episode.TaskSettings, tasks.ModifiedTasks, tasks.AddedTasks, tasks.RemovedTasks);
        auto& rewards = change.RewardModifications;
        Compare(before->RewardsSetting, episode.RewardsSetting, rewards.ModifiedRewards, rewards.AddedRewards,
                rewards.RemovedRewards);
    }
    return all;
}

static void ValidateEpisodeConstraints(const EpisodeSettings& episode) {
    int id = episode.EpisodeId;
    if (episode.TaskSettings.empty()) throw std::logic_error(Format("Episode %d must have at least one task", id));
    if (episode.RewardsSetting.empty()) throw std::logic_error(Format("Episode %d must have at least one reward", id));
    for (auto& task : episode.TaskSettings)
        if (!task.CoinsRewards && !task.XpRewards)
            throw std::logic_error(Format("Task %d in episode %d must have rewards", int(task.OptionId), id));
}

void EpisodeConfigurationUtils::ApplyModifications(TasksConfiguration& configuration,
                                                   const TasksConfigurationModification& modification) {
    for (auto& change : modification.EpisodeModifications) {
        auto* found = Find(configuration.EpisodeSettings, &EpisodeSettings::EpisodeId, change.EpisodeId);
        if (!found) continue;
        auto episode = *found;
        Take(change.RvItemType, episode.RvItemType);
        Take(change.RvItemRank, episode.RvItemRank);
        auto& tasks = change.TaskModifications;
        Apply(episode.TaskSettings, tasks.ModifiedTasks, tasks.AddedTasks, tasks.RemovedTasks);
        auto& rewards = change.RewardModifications;
        Apply(episode.RewardsSetting, rewards.ModifiedRewards, rewards.AddedRewards, rewards.RemovedRewards);
        ValidateEpisodeConstraints(episode);
        *found = std::move(episode);
    }
}
