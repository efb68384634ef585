/*
 * Builds episodes out of two flat tables, one of tasks and one of reward options. Rows are first
 * grouped by episode id through EpisodeOf, which creates an episode when its id first turns up.
 * Once both tables are in, each episode's lists are sorted by option id and its RV item is taken
 * from the rewards. That last step depends on the sorting, and the sorting on both tables being
 * complete.
 */
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"
#include "Domains/Data/Items/TypeConverters/ItemCells.h"

// Older saves may lack this list. A sheet always gives one, even if it is empty.
template <class Converter> struct AlwaysThere {
    template <class List> bool operator()(const SheetRow& row, std::string_view cell, std::optional<List>& list) const {
        // emplace creates an empty list before the converter runs, so the optional has a value
        // even when the converter adds nothing.
        return Converter{}(row, cell, list.emplace());
    }
};

// The overrides are gathered from two columns, coll_id_1 and coll_id_2, which the converter takes
// as template arguments.
static const SheetMap<TaskSetting> TaskSettingMap = {
    {"episode_id", &TaskSetting::EpisodeId},
    {"option_id", &TaskSetting::OptionId},
    {"dpt_id", &TaskSetting::ItemDepartmentType},
    {"coins", &TaskSetting::CoinsRewards},
    {"xp", &TaskSetting::XpRewards},
    {"", &TaskSetting::CollectionTypesOverrides, ItemCollectionTypeConverter<"coll_id_1", "coll_id_2">{}},
    {"", &TaskSetting::RequiredTaskItemsConfig, AlwaysThere<ItemRankAmountsConverter>{}},
};

// rv_item_type has no ItemCollectionGroupTypeConverter here; the value is cast to the enumeration
// later, when it is copied to the episode.
static const SheetMap<TaskRewardSettings> TaskRewardSettingMap = {
    {"episode_id", &TaskRewardSettings::EpisodeId},
    {"option_id", &TaskRewardSettings::OptionId},
    {"", &TaskRewardSettings::ItemRewards, AlwaysThere<ItemIdAmountsListConverter>{}},
    {"rv_item_type", &TaskRewardSettings::RvItemType, ZeroIfEmpty{}},
    {"rv_item_rank", &TaskRewardSettings::RvItemRank, ZeroIfEmpty{}},
};

// Finds or adds an episode, so episodes stand in order of first appearance: rows for 2, 1, 2 give
// episodes 2 and 1. Use the reference at once, because a later call may grow the vector and leave
// it dangling.
static EpisodeSettings& EpisodeOf(TasksConfiguration& tasks, int32_t id) {
    auto found = std::ranges::find(tasks.EpisodeSettings, id, &EpisodeSettings::EpisodeId);
    if (found != tasks.EpisodeSettings.end()) return *found;
    tasks.EpisodeSettings.emplace_back().EpisodeId = id;
    return tasks.EpisodeSettings.back();
}

TasksConfiguration TasksConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                            SheetFaults& faults) const {
    TasksConfiguration tasks;
    for (auto& task : ReadDataForSection(sheet, TasksSettingsHeader, TaskSettingMap, faults))
        EpisodeOf(tasks, task.EpisodeId).TaskSettings.push_back(task);
    // A reward for an episode without tasks still creates that episode, with an empty task list.
    for (auto& reward : ReadDataForSection(sheet, EpisodeSettingsHeader, TaskRewardSettingMap, faults))
        EpisodeOf(tasks, reward.EpisodeId).RewardsSetting.push_back(reward);
    for (auto& episode : tasks.EpisodeSettings) {
        std::ranges::sort(episode.TaskSettings, {}, &TaskSetting::OptionId);
        std::ranges::sort(episode.RewardsSetting, {}, &TaskRewardSettings::OptionId);
        // Takes the first reward with a positive rank, which after the sort is the one with the
        // lowest option id. Ranks 0, 4 and 5 for options 1, 2 and 3 give option 2 and rank 4.
        auto bonus = std::ranges::find_if(episode.RewardsSetting, [](auto& reward) { return reward.RvItemRank > 0; });
        // Without such a reward the episode keeps the default RV item members.
        if (bonus == episode.RewardsSetting.end()) continue;
        episode.RvItemType = ItemCollectionGroupType(bonus->RvItemType);
        episode.RvItemRank = bonus->RvItemRank;
    }
    return tasks;
}

COMPILE_SHEET(TasksConfigurationParser)
