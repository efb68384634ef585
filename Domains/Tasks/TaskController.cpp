/*
 * Checks, pays and closes the tasks of the current episode. Items on the board and in storage are
 * counted into one map, which decides whether a task can be completed. A claim counts again, pays,
 * takes the items, marks the task and then tells the listeners. When all tasks are done,
 * FinishedAllTasks pays the episode's rewards and moves on to the next one. Listeners can call
 * back in the middle of this, so the order of the steps matters.
 */
#include "Domains/Tasks/TaskController.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Analytics/IMMPEpisodeProgressReporter.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Events/StorageEvent.h"

// The view may be null; the work on the data goes on without it.
TaskController::TaskController(IGridView* gridView) : _gridView(gridView) {
    TasksObserver::AddListener<TaskEvent::TaskVerifyAvailableItems>(this, &TaskController::VerifyAvailableItems);
}

// Listeners of TasksInit get the controller while AvailableItems still holds the previous count.
// The new count follows with TasksProgress.
void TaskController::ShowEpisodeTasks() {
    _tasksDataProvider->SetCurrentEpisode(_tasksDataProvider->CurrentEpisodeId());
    TasksObserver::FireEvent<TaskEvent::TasksInit>(static_cast<ITaskController*>(this));
    VerifyAvailableItems();
}

// ---- available items

void TaskController::CountAvailableItems() {
    // Items in boxes don't count, stored ones do: 2 on the board and 1 in storage make 3.
    _availableItems.clear();
    for (auto& item : _gridDataProvider->GetItems())
        if (!item->IsBoxItem()) ++_availableItems[item->Id()];
    for (auto& item : _storageDataProvider->StorageItems()) ++_availableItems[item.ID];
}

void TaskController::VerifyAvailableItems() {
    // Items can change before the tasks are loaded or while no episode is configured. The counts
    // and marks then stay as they were.
    if (!_tasksDataProvider->IsDataReady() || !_tasksDataProvider->CurrentEpisodeConfig()) return;
    CountAvailableItems();
    _gridDataProvider->MarkNeededItemsGroup({SpecialItemIds::NotNeededItemId});
    for (auto& task : _tasksDataProvider->CurrentDepartmentTasks())
        if (_tasksDataProvider->IsOpen(task)) _gridDataProvider->MarkNeededItemsGroup(task.NeededItemIds);
    TasksObserver::FireEvent<TaskEvent::TasksProgress>(_availableItems);
}

// Gives null for a task that is being claimed, is completed or isn't in the current list.
// CanCompleteTask relies on this to refuse a second claim.
const TaskRequirement* TaskController::FindOpenTask(int32_t optionId) const {
    if (_claimsUnderWay.contains(optionId) || _tasksDataProvider->IsTaskCompleted(optionId)) return nullptr;
    for (auto& task : _tasksDataProvider->CurrentDepartmentTasks())
        if (task.OptionId == optionId) return &task;
    return nullptr;
}

// Repeated ids become counts: 7, 7, 9 gives two of 7 and one of 9, so a single 7 isn't enough.
static std::map<int32_t, int32_t> CountNeeded(const TaskRequirement& task) {
    std::map<int32_t, int32_t> needed;
    for (auto id : task.NeededItemIds) ++needed[id];
    return needed;
}

// Judges by the last count, not by the board itself, so the count must be fresh before a claim. A
// task that needs no items passes.
bool TaskController::CanCompleteTask(int32_t optionId) const {
    auto* task = FindOpenTask(optionId);
    return task && std::ranges::all_of(CountNeeded(*task), [this](auto& item) {
               auto found = _availableItems.find(item.first);
               return found != _availableItems.end() && found->second >= item.second;
           });
}

// ---- completing a task

bool TaskController::ProcessTaskComplete(int32_t optionId, uint32_t coinsOverride) {
    CountAvailableItems(); // another task may just have taken some
    if (!CanCompleteTask(optionId)) return false;
    // A copy, because the pointer leads into the provider's tasks, which can change once this one
    // is marked complete.
    auto task = *FindOpenTask(optionId);
    // Blocks a second claim until CompletedTask has marked the task; from then on the mark does
    // that, and the id can go.
    _claimsUnderWay.insert(optionId);
    // An override of 0 means the task's own coins.
    Pay(task, coinsOverride ? coinsOverride : task.CoinsRewards);
    TaskCompleteData data{optionId, CountNeeded(task)};
    CompletedTask(data);
    _claimsUnderWay.erase(optionId);
    TasksObserver::FireEvent<TaskEvent::TaskCompleted>(data);
    // CompletedTask has counted already, but listeners of TaskCompleted may have changed the board
    // or the tasks since.
    VerifyAvailableItems();
    return true;
}

// Pays each task its own coins times the factor: 30 coins with a factor of 2 make 60. If two tasks
// need the same single item, the first takes it and the second is refused by its own recount.
void TaskController::ProcessReadyTasks(uint32_t timesCoins) {
    auto tasks = _tasksDataProvider->CurrentDepartmentTasks(); // a copy, because tasks that appear now must wait
    std::erase_if(tasks, [this](auto& task) { return !_tasksDataProvider->IsOpen(task); });
    for (auto& task : tasks) ProcessTaskComplete(task.OptionId, timesCoins * task.CoinsRewards);
}

void TaskController::Pay(const TaskRequirement& task, uint32_t coins) {
    int32_t episode = _tasksDataProvider->CurrentEpisodeId();
    auto department = EnumUtils<ItemDepartmentType>::GetDisplayName(task.ItemDepartmentType);
    LogGameEvent("task_reward_claimed",
                 {{"episode_number", episode}, {"department_name", StringUtils::ToLower(department)}});
    auto pay = [this](CurrencyType currency, uint32_t amount) {
        _itemsRewardsController->CollectCurrencyReward(currency, int32_t(amount), {}, "task_complete",
                                                       RewardPart::DataOnly);
    };
    pay(CurrencyType::Xp, task.XpRewards);
    pay(CurrencyType::Coins, coins);
    LogGameEvent("task_complete", {{"task_id", task.OptionId}, {"episode_number", episode}});
}

// The items go before the count, so that it no longer includes them. The final save comes after
// the payment, the removal and the mark, so it covers all three.
void TaskController::CompletedTask(const TaskCompleteData& data) {
    for (auto [id, count] : data.ItemsToBeCollected) TakeItems(id, count);
    _tasksDataProvider->MarkTaskComplete(data.OptionId);
    VerifyAvailableItems();
    _gridDataProvider->SelectItem({}, false); // otherwise, the next tap on a selected case would use it
    if (_gridView) _gridView->HighlightGridItem(nullptr);
    // Listeners of ItemTap must accept this empty pointer.
    ItemObserver::FireEvent<ItemEvent::ItemTap>(GridItemPtr());
    OnFinishedTask();
    _playerProgress->SaveProgress(SavePriority::Medium, "Task Completed");
}

// Takes items from the board first, then the newest ones from the wardrobe.
void TaskController::TakeItems(int32_t itemId, int32_t count) {
    for (; count > 0; --count) {
        auto item = _gridDataProvider->FindItemWithId(itemId);
        if (!item) break;
        _gridDataProvider->RemoveItemFrom(item->Coordinates);
    }
    // A copy, so that removing entries doesn't disturb the walk from the back. If 3 are needed and
    // the board had 2, one is taken here.
    auto stored = _storageDataProvider->StorageItems();
    for (auto item = stored.rbegin(); item != stored.rend() && count > 0; ++item) {
        if (item->ID != itemId || !_storageDataProvider->RemoveStorageItem(*item)) continue;
        --count;
        _playerProgress->SaveProgress(SavePriority::Low, "Task Completed - Remove from Storage");
        StorageObserver::FireEvent<StorageEvent::StorageRemoveItemFromStorage>(*item);
    }
}

// ---- the end of an episode

bool TaskController::IsEpisodeComplete() const {
    // Looks at the whole episode, not only at the current department's tasks. Without a
    // configuration it isn't complete.
    auto* episode = _tasksDataProvider->CurrentEpisodeConfig();
    return episode && std::ranges::all_of(episode->TaskRequirements, [this](auto& task) {
               return _tasksDataProvider->IsTaskCompleted(task.OptionId);
           });
}

void TaskController::PayChest() { // pays in reverse order, because the newest gift comes out first
    auto& rewards = _tasksDataProvider->CurrentEpisodeConfig()->TaskRewards;
    for (auto reward = rewards.rbegin(); reward != rewards.rend(); ++reward)
        _itemsRewardsController->CollectReward(*reward, {}, "episode_complete", RewardPart::DataOnly);
}

// The first call makes the next episode current, whose tasks are still open, so a second call
// stops at the check and doesn't pay again.
void TaskController::FinishedAllTasks() {
    if (!IsEpisodeComplete()) return; // players may close the chest twice
    PayChest();
    // Kept here, because SetNextEpisode changes the current id.
    int32_t finished = _tasksDataProvider->CurrentEpisodeId();
    LogGameEvent("level_win", {{"episode_id", finished}}, AnalyticsHandlerType::Singular);
    LogGameEvent("episode_complete", {{"episode_number", finished}});
    TasksObserver::FireEvent<TaskEvent::EpisodeCompleted>(finished);
    _tasksDataProvider->ClearCompletedTasks();
    _tasksDataProvider->SetNextEpisode();
    // With a highest episode of 20, finishing 19 reports 20 as configured, but finishing 20
    // reports what follows as not configured.
    ReportNextEpisode(finished < _tasksDataProvider->MaxEpisodeId());
    TasksObserver::FireEvent<TaskEvent::EpisodeStarted>(_tasksDataProvider->CurrentEpisodeId());
    ShowEpisodeTasks();
    _playerProgress->SaveProgress(SavePriority::Medium, "Episode Completed");
    OnFinishedEpisode(_tasksDataProvider->CurrentEpisodeConfig());
}

// Past the last configured episode the user property keeps its old value, while the events and
// reporters still get the id.
void TaskController::ReportNextEpisode(bool isConfigured) {
    int32_t next = _tasksDataProvider->CurrentEpisodeId();
    if (isConfigured) SetUserProperty("episode", uint32_t(next));
    LogGameEvent("reached_episode", {{"episode_id", next}}, AnalyticsHandlerType::Singular);
    for (auto* reporter : Services::All<IMMPEpisodeProgressReporter>()) reporter->ReportEpisodeReached(next);
    LogGameEvent("episode_started", {{"episode_number", next}});
}
