#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Items/ItemAmounts.h"

// One task as the designer configured it.
struct TaskSetting {
    int32_t EpisodeId = 0;
    int32_t OptionId = 0; // unique within the episode
    ::ItemDepartmentType ItemDepartmentType{};
    uint32_t CoinsRewards = 0;
    uint32_t XpRewards = 0;
    // Entry i is the collection of the i-th item. It replaces the department.
    std::optional<std::vector<ItemCollectionType>> CollectionTypesOverrides;
    std::optional<std::vector<ItemRankAmount>> RequiredTaskItemsConfig;

    FIELDS(EpisodeId AS("e_id"), OptionId AS("o_id"), ItemDepartmentType AS("dt"), CoinsRewards AS("cr"),
           XpRewards AS("xpr"), CollectionTypesOverrides AS("ct_o"), RequiredTaskItemsConfig AS("rqi"))
    bool operator==(const TaskSetting&) const = default;
};

// One playable task, as it is saved.
struct TaskRequirement {
    std::optional<::TaskSetting> TaskSetting; // only in older saves
    std::vector<int32_t> NeededItemIds;       // an id listed twice is needed twice
    int32_t EpisodeId = 0;
    int32_t OptionId = 0;
    ::ItemDepartmentType ItemDepartmentType{};
    uint32_t CoinsRewards = 0;
    uint32_t XpRewards = 0;

    FIELDS(TaskSetting AS(""), NeededItemIds, EpisodeId, OptionId, ItemDepartmentType, CoinsRewards, XpRewards)
    bool operator==(const TaskRequirement& other) const;
    void Migrate(); // copies the values that older saves had in TaskSetting
};

struct TasksSaveData {
    int32_t CurrentEpisodeId = 1;
    std::set<int32_t> CompletedTasks; // option ids of the current episode
    // As the player last saw them; an update of the game may add more.
    std::vector<TaskRequirement> CurrentDepartmentTasks;
    ::OneTimeFlags OneTimeFlags;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(CurrentEpisodeId, CompletedTasks, CurrentDepartmentTasks, OneTimeFlags, PlayerId AS("pid"),
           UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const TasksSaveData&) const = default;
    void Migrate();
};
