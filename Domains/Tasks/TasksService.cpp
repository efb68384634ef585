#include "Domains/Tasks/TasksService.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Tasks/TaskController.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "TasksService";

void TasksService::TakeConfiguration(TasksConfiguration configuration, const IRemoteConfiguration*) {
    auto hasTasks = [](const EpisodeSettings& episode) { return !episode.TaskSettings.empty(); };
    if (std::ranges::none_of(configuration.EpisodeSettings, hasTasks))
        throw std::runtime_error("the configuration has no tasks, and nobody can play without them");
    _config = std::move(configuration);
}

void TasksService::SetupTasksDataFromEpisode() {
    std::map<int32_t, EpisodeConfig> episodes;
    for (auto& settings : _config.EpisodeSettings)
        if (!settings.TaskSettings.empty()) episodes.insert_or_assign(settings.EpisodeId, BuildEpisode(settings));
    _tasksDataProvider->SetupTasks(std::move(episodes));
}

std::unique_ptr<ITaskController> TasksService::CreateTaskController(IGridView* gridView) {
    return std::make_unique<TaskController>(gridView);
}

EpisodeConfig TasksService::BuildEpisode(const EpisodeSettings& settings) const {
    EpisodeConfig episode{.EpisodeId = settings.EpisodeId,
                          .EpisodeNameDisplay = Format("Episode %d", int(settings.EpisodeId))};
    for (auto& row : settings.RewardsSetting) {
        if (!row.ItemRewards || row.ItemRewards->empty()) continue;
        for (auto& reward : *row.ItemRewards) {
            if (auto amount = _itemsDataProvider->GetConfigAmountFor(reward)) episode.TaskRewards.push_back(*amount);
            else
                LogError(Format("Episode %d rewards the unknown item %d", int(settings.EpisodeId), int(reward.ItemId)),
                         LogTag);
        }
        if (row.RvItemRank < 1) continue;
        episode.RvItemType = ItemCollectionGroupType(row.RvItemType);
        episode.RvItemRank = row.RvItemRank;
    }
    for (auto& setting : settings.TaskSettings) episode.TaskRequirements.push_back(BuildTask(setting));
    return episode;
}

TaskRequirement TasksService::BuildTask(const TaskSetting& setting) const {
    TaskRequirement task{.EpisodeId = setting.EpisodeId,
                         .OptionId = setting.OptionId,
                         .ItemDepartmentType = setting.ItemDepartmentType,
                         .CoinsRewards = setting.CoinsRewards,
                         .XpRewards = setting.XpRewards};
    size_t wanted = setting.RequiredTaskItemsConfig ? setting.RequiredTaskItemsConfig->size() : 0;
    for (size_t i = 0; i < wanted; ++i) {
        auto items = FindWantedItems(setting, i);
        if (!items.empty()) task.NeededItemIds.push_back(EnumerableExtensions::RandomItem(items)->ID);
        else
            LogError(Format("Task %d of episode %d needs an item that doesn't exist", int(setting.OptionId),
                            int(setting.EpisodeId)),
                     LogTag);
    }
    return task;
}

// Items of the collection that the task names. If there are none, anything from its department except cases.
ItemConfigs TasksService::FindWantedItems(const TaskSetting& setting, size_t index) const {
    int32_t rank = (*setting.RequiredTaskItemsConfig)[index].Rank;
    auto ofRank = [rank](ItemConfigs items) {
        std::erase_if(items, [rank](auto* item) { return item->Rank != rank; });
        return items;
    };
    ItemConfigs items;
    if (auto& collections = setting.CollectionTypesOverrides; collections && index < collections->size())
        items = ofRank(_itemsDataProvider->GetItemsOfCollection((*collections)[index]));
    if (!items.empty()) return items;
    auto cases = _itemsDataProvider->GetCollectionsOfGroupTypeAndDepartment(ItemCollectionGroupType::CaseItems,
                                                                            ItemDepartmentType::All);
    items = ofRank(_itemsDataProvider->GetItemsOfDepartment(setting.ItemDepartmentType));
    std::erase_if(items, [&](auto* item) { return cases.contains(item->ItemCollectionType); });
    return items;
}
