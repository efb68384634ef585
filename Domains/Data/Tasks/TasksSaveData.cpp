#include "Domains/Data/Tasks/TasksSaveData.h"

bool TaskRequirement::operator==(const TaskRequirement& other) const {
    auto facts = [](const TaskRequirement& task) {
        return std::tie(task.EpisodeId, task.OptionId, task.ItemDepartmentType, task.CoinsRewards, task.XpRewards,
                        task.NeededItemIds);
    };
    return facts(*this) == facts(other);
}

void TaskRequirement::Migrate() {
    if (!TaskSetting || EpisodeId || CoinsRewards || XpRewards) return;
    EpisodeId = TaskSetting->EpisodeId;
    OptionId = TaskSetting->OptionId;
    ItemDepartmentType = TaskSetting->ItemDepartmentType;
    CoinsRewards = TaskSetting->CoinsRewards;
    XpRewards = TaskSetting->XpRewards;
}

void TasksSaveData::Migrate() {
    for (auto& task : CurrentDepartmentTasks) task.Migrate();
}
