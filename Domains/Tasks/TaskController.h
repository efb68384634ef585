#pragma once
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"

// The board's scene creates one and destroys it when the scene ends. Every item that is added or removed makes it count
// again at once (TaskEvent::TaskVerifyAvailableItems), because lessons wait for its events.
class TaskController : public Owner, public ITaskController {
public:
    explicit TaskController(IGridView* gridView = nullptr);

    IGridViewDataProvider* GridViewDataProvider() const override { return _gridView; }
    const std::map<int32_t, int32_t>& AvailableItems() const override { return _availableItems; }
    bool CanCompleteTask(int32_t optionId) const override;
    bool IsEpisodeComplete() const override;
    using ITaskController::ProcessTaskComplete;
    bool ProcessTaskComplete(int32_t optionId, uint32_t coinsOverride) override;
    void ProcessReadyTasks(uint32_t timesCoins) override;
    void FinishedAllTasks() override;
    void ShowEpisodeTasks() override;

private:
    void CountAvailableItems();
    void VerifyAvailableItems();
    const TaskRequirement* FindOpenTask(int32_t optionId) const;
    void Pay(const TaskRequirement& task, uint32_t coins);
    void CompletedTask(const TaskCompleteData& data);
    void TakeItems(int32_t itemId, int32_t count);
    void PayChest();
    void ReportNextEpisode(bool isConfigured);

    IGridView* _gridView;
    std::map<int32_t, int32_t> _availableItems;
    std::set<int32_t> _claimsUnderWay; // option ids; listeners run during a claim and must not start it again

    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IStorageDataProvider> _storageDataProvider;
    Inject<IItemsRewardsController> _itemsRewardsController;
    Inject<IPlayerSaveManager> _playerProgress;
};
