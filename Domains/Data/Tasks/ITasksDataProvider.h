#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Tasks/EpisodeConfig.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/Tasks/INeededItems.h"

class CaseGridItem;
struct TaskRequirementProgressState;

// The player's episode and what its tasks need. Tasks are named by their option id, which counts within the episode.
// Nothing and null mean that there is no such episode: the player may be past the last one.
class ITasksDataProvider : public ICurrentEpisode, public INeededItems, public IOneTimeBool {
public:
    Event<int32_t> OnActiveEpisodeChanged; // the id has grown

    virtual const EpisodeConfig* CurrentEpisodeConfig() const = 0;
    virtual const std::vector<TaskRequirement>& CurrentDepartmentTasks() const = 0; // of this episode, also those done
    virtual const std::set<int32_t>& CompletedTasks() const = 0;
    virtual int32_t MaxEpisodeId() const = 0;                                   // 0: none is configured
    bool IsOutOfContent() const { return CurrentEpisodeId() > MaxEpisodeId(); } // no clients, so no stars either

    virtual void SetupTasks(std::map<int32_t, EpisodeConfig> episodeConfigs) = 0; // an empty map changes nothing
    virtual void SetCurrentEpisode(int32_t episodeId) = 0;
    virtual void SetNextEpisode() = 0;
    virtual void ClearData() = 0;
    virtual void MarkTaskComplete(int32_t optionId) = 0;
    virtual void ClearCompletedTasks() = 0;

    virtual bool IsTaskCompleted(int32_t optionId) const = 0;
    virtual bool IsLastTaskInEpisode(int32_t optionId) const = 0;               // all others are done
    virtual bool CanDisplayTask(int32_t optionId, int32_t episodeId) const = 0; // some wait for another task
    bool IsOpen(const TaskRequirement& task) const {                            // its client waits
        return !IsTaskCompleted(task.OptionId) && CanDisplayTask(task.OptionId, CurrentEpisodeId());
    }
    // Item ids, each once.
    virtual std::vector<int32_t> GetEpisodeTasksNeededItems(int32_t episodeId,
                                                            const std::set<int32_t>& solvedTasks) const = 0;
    virtual std::vector<TaskRequirementProgressState> GetCurrentEpisodeTasksProgressStates() const = 0;
    // The cases of those departments that the open tasks ask for.
    virtual std::vector<std::shared_ptr<CaseGridItem>> GetGridCasesForActiveTasks() const = 0;
    virtual std::optional<ItemConfigAmount> CalculateRvRewardForEpisode(int32_t episodeId) const = 0; // drawn anew
};
