#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/FTUE/IEpisodeProgression.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

// The configured episodes and the player's saved tasks. Until the saved game is loaded, the current episode is 1.
class TasksDataProvider : public Service, public ITasksDataProvider, public ISavedDataLoader<TasksSaveData> {
public:
    void LoadSavedData(TasksSaveData& record) override;

    bool IsDataReady() const override { return _record != &_newPlayer; }
    int32_t CurrentEpisodeId() const override { return _record->CurrentEpisodeId; }
    const EpisodeConfig* CurrentEpisodeConfig() const override { return Find(CurrentEpisodeId()); }
    const std::vector<TaskRequirement>& CurrentDepartmentTasks() const override;
    const std::set<int32_t>& CompletedTasks() const override { return _record->CompletedTasks; }
    int32_t MaxEpisodeId() const override { return _episodeConfigs.empty() ? 0 : _episodeConfigs.rbegin()->first; }

    void SetupTasks(std::map<int32_t, EpisodeConfig> episodeConfigs) override;
    void SetCurrentEpisode(int32_t episodeId) override;
    void SetNextEpisode() override;
    void ClearData() override { _record->CurrentEpisodeId = 0; }
    void MarkTaskComplete(int32_t optionId) override;
    void ClearCompletedTasks() override;

    bool IsTaskCompleted(int32_t optionId) const override { return CompletedTasks().contains(optionId); }
    bool IsLastTaskInEpisode(int32_t optionId) const override;
    bool CanDisplayTask(int32_t optionId, int32_t episodeId) const override;
    std::vector<int32_t> GetEpisodeTasksNeededItems(int32_t episodeId,
                                                    const std::set<int32_t>& solvedTasks) const override;
    std::vector<int32_t> GetCurrentEpisodeNeededItems() const override {
        return GetEpisodeTasksNeededItems(CurrentEpisodeId(), CompletedTasks());
    }
    std::vector<int32_t> GetMissingItems() const override;
    bool IsNeeded(int32_t itemId) const override;
    std::vector<TaskRequirementProgressState> GetCurrentEpisodeTasksProgressStates() const override;
    std::vector<std::shared_ptr<CaseGridItem>> GetGridCasesForActiveTasks() const override;
    std::optional<ItemConfigAmount> CalculateRvRewardForEpisode(int32_t episodeId) const override;

    void CompleteByKey(const std::string& key) override { _record->OneTimeFlags.CompleteByKey(key); }
    bool IsCompletedKey(const std::string& key) override { return _record->OneTimeFlags.IsCompletedKey(key); }
    void ResetByKey(const std::string& key) override { _record->OneTimeFlags.ResetByKey(key); }

private:
    const EpisodeConfig* Find(int32_t episodeId) const;
    void ChangeEpisodeId(int32_t episodeId);
    void UpdateCaseProgression();

    std::map<int32_t, EpisodeConfig> _episodeConfigs;
    TasksSaveData _newPlayer;
    TasksSaveData* _record = &_newPlayer;

    Inject<IEpisodeProgression> _episodeProgression;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IStorageDataProvider> _storageDataProvider;
};
