#pragma once
#include "Domains/Data/Assets/ISpriteAssetProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Tasks/Views/TaskBarItemUI.h"
#include "engine/scene/Widgets/Label.h"

// An item that a task in the panel needs. A tap opens its details.
class HorizontalTaskBarItemUI : public TaskBarItemUI {
    void ShowSpawningCase() override { ShowInfo(); }
};

// One task in the panel, with the items that it needs, its rewards and its own button.
class HorizontalTaskDetails : public Component {
public:
    Event<> Claimed; // fires when the task is shown as claimed

    void Created() override;
    void Init(const TaskRequirement& task, ITaskController& taskController, bool completed);
    void UpdateProgress();
    bool Completed() const { return _completed; }
    bool FullyCollected() const { return _fullyCollected; }
    int32_t OptionID() const { return _task.OptionId; }
    int32_t CountCollected() const;
    void ShowClaimed(uint32_t timesCoins); // the task has paid its coins so many times
    DESIGN(Component, _taskTile, _taskIcon, _readyToCollect, _finishedOverlay, _open, _parent, _coinsReward, _xpReward,
           _coinsText, _xpText, _finishedButton, _itemTemplate, _countSeconds)

private:
    void Finish(uint32_t coins);
    void ShowState();

    Ref<Image> _taskTile, _taskIcon;
    Ref<Object> _readyToCollect, _finishedOverlay;
    Ref<Object> _open;   // everything that is only shown for an open task
    Ref<Object> _parent; // the parent of the items
    Ref<Object> _coinsReward, _xpReward;
    Ref<Label> _coinsText, _xpText;
    Ref<Button> _finishedButton;
    std::string _itemTemplate;
    float _countSeconds = 0.6f; // how long the coins count up when they are doubled

    TaskRequirement _task;
    std::vector<Ref<TaskBarItemUI>> _items;
    ITaskController* _taskController = nullptr;
    bool _completed = false, _fullyCollected = false;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<ISpriteAssetProvider> _spriteAssetProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IItemsRewardsController> _rewards;
};
