#include "Domains/Tasks/TasksDataProvider.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Tasks/TaskRequirementProgressState.h"

void TasksDataProvider::LoadSavedData(TasksSaveData& record) {
    _record = &record;
    auto isServed = [this](auto& task) { return IsTaskCompleted(task.OptionId); };
    auto& known = record.CurrentDepartmentTasks;
    bool awaitsChest = !known.empty() && std::ranges::all_of(known, isServed);
    SetCurrentEpisode(record.CurrentEpisodeId);
    if (!awaitsChest) return;
    for (auto& task : CurrentDepartmentTasks()) MarkTaskComplete(task.OptionId); // even tasks that an update has added
}

const EpisodeConfig* TasksDataProvider::Find(int32_t episodeId) const {
    auto found = _episodeConfigs.find(episodeId);
    return found == _episodeConfigs.end() ? nullptr : &found->second;
}

const std::vector<TaskRequirement>& TasksDataProvider::CurrentDepartmentTasks() const {
    static const std::vector<TaskRequirement> none;
    auto* episode = CurrentEpisodeConfig();
    return episode ? episode->TaskRequirements : none;
}

void TasksDataProvider::SetupTasks(std::map<int32_t, EpisodeConfig> episodeConfigs) {
    if (!episodeConfigs.empty()) _episodeConfigs = std::move(episodeConfigs);
}

// ---- progress

void TasksDataProvider::ChangeEpisodeId(int32_t episodeId) {
    int32_t before = std::exchange(_record->CurrentEpisodeId, episodeId);
    if (before < episodeId) OnActiveEpisodeChanged(episodeId);
}

void TasksDataProvider::SetCurrentEpisode(int32_t episodeId) {
    ChangeEpisodeId(episodeId);
    _record->CurrentDepartmentTasks = CurrentDepartmentTasks();
    _episodeProgression->SetCaseDifficulty(episodeId);
    UpdateCaseProgression();
}

void TasksDataProvider::SetNextEpisode() {
    ChangeEpisodeId(CurrentEpisodeId() + 1);
    if (!CurrentEpisodeConfig()) LogGameEvent("out_of_content");
}

void TasksDataProvider::MarkTaskComplete(int32_t optionId) {
    _record->CompletedTasks.insert(optionId);
    UpdateCaseProgression();
}

void TasksDataProvider::ClearCompletedTasks() {
    _record->CompletedTasks.clear();
    UpdateCaseProgression();
}

void TasksDataProvider::UpdateCaseProgression() {
    int32_t firstOpen = 0;
    for (auto& task : CurrentDepartmentTasks())
        if (!IsTaskCompleted(task.OptionId) && (firstOpen == 0 || task.OptionId < firstOpen)) firstOpen = task.OptionId;
    _episodeProgression->InvalidateCaseProgressionWithEpisode(CurrentEpisodeId(), firstOpen);
}

// ---- questions about the tasks

bool TasksDataProvider::IsLastTaskInEpisode(int32_t optionId) const {
    auto* episode = CurrentEpisodeConfig();
    return episode && std::ranges::all_of(episode->TaskRequirements, [&](auto& task) {
               return task.OptionId == optionId || IsTaskCompleted(task.OptionId);
           });
}

bool TasksDataProvider::CanDisplayTask(int32_t optionId, int32_t episodeId) const {
    int32_t trigger = _episodeProgression->GetTriggerOfTask(episodeId, optionId);
    return trigger == 0 || IsTaskCompleted(trigger);
}

std::vector<int32_t> TasksDataProvider::GetEpisodeTasksNeededItems(int32_t episodeId,
                                                                   const std::set<int32_t>& solvedTasks) const {
    std::vector<int32_t> needed;
    auto* episode = Find(episodeId);
    if (!episode) return needed;
    for (auto& task : episode->TaskRequirements) {
        if (solvedTasks.contains(task.OptionId) || !CanDisplayTask(task.OptionId, CurrentEpisodeId())) continue;
        for (auto id : task.NeededItemIds)
            if (std::ranges::find(needed, id) == needed.end()) needed.push_back(id);
    }
    return needed;
}

bool TasksDataProvider::IsNeeded(int32_t itemId) const {
    return std::ranges::any_of(CurrentDepartmentTasks(), [&](auto& task) {
        return std::ranges::find(task.NeededItemIds, itemId) != task.NeededItemIds.end() && IsOpen(task);
    });
}

std::vector<int32_t> TasksDataProvider::GetMissingItems() const {
    std::map<int32_t, int32_t> left; // each item serves only one client
    for (auto& item : _gridDataProvider->GetItems()) ++left[item->Id()];
    for (auto& stored : _storageDataProvider->StorageItems()) ++left[stored.ID];
    std::vector<int32_t> missing;
    for (auto& task : CurrentDepartmentTasks())
        if (IsOpen(task))
            for (auto id : task.NeededItemIds)
                if (--left[id] < 0) missing.push_back(id);
    return missing;
}

std::vector<TaskRequirementProgressState> TasksDataProvider::GetCurrentEpisodeTasksProgressStates() const {
    std::vector<TaskRequirementProgressState> states;
    for (auto& task : CurrentDepartmentTasks()) states.emplace_back(task, *this, *_gridDataProvider);
    return states;
}

std::vector<std::shared_ptr<CaseGridItem>> TasksDataProvider::GetGridCasesForActiveTasks() const {
    std::set<ItemDepartmentType> departments;
    for (auto& task : CurrentDepartmentTasks())
        if (!IsTaskCompleted(task.OptionId))
            for (auto id : task.NeededItemIds)
                if (auto* item = _itemsDataProvider->GetItem(id)) departments.insert(item->ItemDepartmentType);
    return _gridDataProvider->GetGridItems<CaseGridItem>(
        [&](auto& item) { return departments.contains(item.ConfigData().ItemDepartmentType); });
}

std::optional<ItemConfigAmount> TasksDataProvider::CalculateRvRewardForEpisode(int32_t episodeId) const {
    auto* episode = Find(episodeId);
    if (!episode || episode->RvItemRank < 1) return {};
    return _itemsDataProvider->GetRandomItemOfGroupDepartmentAndRank(episode->RvItemType, episode->RvItemRank,
                                                                     ItemDepartmentType::All);
}
