#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Tasks/EpisodeConfig.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/Tasks/INeededItems.h"

class CaseGridItem;
struct TaskRequirementProgressState;

// The player's episode and what its tasks need. A task is identified by its option id, which is unique within the
// episode. An empty answer or null means that there is no such episode, for example after the last one.
class ITasksDataProvider : public ICurrentEpisode, public INeededItems, public IOneTimeBool {
public:
    Event<int32_t> OnActiveEpisodeChanged; // fires when the id goes up

    virtual const EpisodeConfig* CurrentEpisodeConfig() const = 0;
    // All tasks of the current episode, even completed ones.
    virtual const std::vector<TaskRequirement>& CurrentDepartmentTasks() const = 0;
    virtual const std::set<int32_t>& CompletedTasks() const = 0;
    virtual int32_t MaxEpisodeId() const = 0; // 0 if no episode is configured
    // Then there are no clients, and no stars either.
    bool IsOutOfContent() const { return CurrentEpisodeId() > MaxEpisodeId(); }

    virtual void SetupTasks(std::map<int32_t, EpisodeConfig> episodeConfigs) = 0; // an empty map changes nothing
    virtual void SetCurrentEpisode(int32_t episodeId) = 0;
    virtual void SetNextEpisode() = 0;
    virtual void ClearData() = 0;
    virtual void MarkTaskComplete(int32_t optionId) = 0;
    virtual void ClearCompletedTasks() = 0;

    virtual bool IsTaskCompleted(int32_t optionId) const = 0;
    virtual bool IsLastTaskInEpisode(int32_t optionId) const = 0; // true if all others are done
    // False while the task waits for another one.
    virtual bool CanDisplayTask(int32_t optionId, int32_t episodeId) const = 0;
    bool IsOpen(const TaskRequirement& task) const { // true while its client waits
        return !IsTaskCompleted(task.OptionId) && CanDisplayTask(task.OptionId, CurrentEpisodeId());
    }
    // Each item id is listed once.
    virtual std::vector<int32_t> GetEpisodeTasksNeededItems(int32_t episodeId,
                                                            const std::set<int32_t>& solvedTasks) const = 0;
    virtual std::vector<TaskRequirementProgressState> GetCurrentEpisodeTasksProgressStates() const = 0;
    // The cases on the board that share a department with an item that an unfinished task needs.
    virtual std::vector<std::shared_ptr<CaseGridItem>> GetGridCasesForActiveTasks() const = 0;
    // A random item, drawn again for each call.
    virtual std::optional<ItemConfigAmount> CalculateRvRewardForEpisode(int32_t episodeId) const = 0;
};
