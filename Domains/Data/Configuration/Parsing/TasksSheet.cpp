#include "Domains/Data/Configuration/Parsing/Parsers.h"

namespace {

// Like pairs<>, for a list that may be absent in older saves. A sheet always gives one.
template <ColumnName A, ColumnName B> struct PairsThere {
    template <class M>
    bool operator()(const SheetRow& row, std::string_view cell, std::optional<std::vector<M>>& records) const {
        return pairs<A, B>(row, cell, records.emplace());
    }
};

struct Collections {
    bool operator()(const SheetRow& row, std::string_view,
                    std::optional<std::vector<ItemCollectionType>>& collections) const {
        collections.reset();
        if (!row.Cell("coll_id_1") || !row.Cell("coll_id_2")) return true;
        collections.emplace();
        for (auto column : {"coll_id_1", "coll_id_2"})
            if (ItemCollectionType collection; row.Read(column, collection)) collections->push_back(collection);
        return true;
    }
};

} // namespace

static const SheetMap<TaskSetting> taskMap = {
    {"episode_id", &TaskSetting::EpisodeId},
    {"option_id", &TaskSetting::OptionId},
    {"dpt_id", &TaskSetting::ItemDepartmentType},
    {"coins", &TaskSetting::CoinsRewards},
    {"xp", &TaskSetting::XpRewards},
    {"", &TaskSetting::CollectionTypesOverrides, Collections{}},
    {"", &TaskSetting::RequiredTaskItemsConfig, PairsThere<"item_rank", "item_amount">{}},
};

static const SheetMap<TaskRewardSettings> rewardMap = {
    {"episode_id", &TaskRewardSettings::EpisodeId},
    {"option_id", &TaskRewardSettings::OptionId},
    {"", &TaskRewardSettings::ItemRewards, PairsThere<"item_id", "item_amount">{}},
    {"rv_item_type", &TaskRewardSettings::RvItemType, ZeroIfEmpty{}},
    {"rv_item_rank", &TaskRewardSettings::RvItemRank, ZeroIfEmpty{}},
};

static EpisodeSettings& EpisodeOf(TasksConfiguration& tasks, int32_t id) {
    auto found = std::ranges::find(tasks.EpisodeSettings, id, &EpisodeSettings::EpisodeId);
    if (found != tasks.EpisodeSettings.end()) return *found;
    tasks.EpisodeSettings.emplace_back().EpisodeId = id;
    return tasks.EpisodeSettings.back();
}

TasksConfiguration ParseTasksSheet(const Sheet& sheet, SheetFaults& faults) {
    TasksConfiguration tasks;
    const char* taskTitle = "TASK SETTINGS / TASK ITEM 1 / TASK ITEM 2 / TASK REWARDS / DPT OVERRIDES";
    for (auto& task : ReadSection(sheet, taskTitle, taskMap, faults))
        EpisodeOf(tasks, task.EpisodeId).TaskSettings.push_back(task);
    for (auto& reward : ReadSection(sheet, "EPISODE SETTINGS / REWARDS", rewardMap, faults))
        EpisodeOf(tasks, reward.EpisodeId).RewardsSetting.push_back(reward);
    for (auto& episode : tasks.EpisodeSettings) {
        std::ranges::sort(episode.TaskSettings, {}, &TaskSetting::OptionId);
        std::ranges::sort(episode.RewardsSetting, {}, &TaskRewardSettings::OptionId);
        auto bonus = std::ranges::find_if(episode.RewardsSetting, [](auto& reward) { return reward.RvItemRank > 0; });
        if (bonus == episode.RewardsSetting.end()) continue;
        episode.RvItemType = ItemCollectionGroupType(bonus->RvItemType);
        episode.RvItemRank = bonus->RvItemRank;
    }
    return tasks;
}
