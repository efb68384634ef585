#pragma once
#include "Domains/Data/Assets/ISpriteAssetProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Tasks/Views/TaskBarItemUI.h"
#include "engine/scene/Widgets/Label.h"

// A wanted thing in the panel: a tap tells more about it.
class HorizontalTaskBarItemUI : public TaskBarItemUI {
    void ShowSpawningCase() override { ShowInfo(); }
};

// One task in the panel, with what it needs and pays and a button of its own.
class HorizontalTaskDetails : public Component {
public:
    Event<> Claimed; // and shown so

    void Created() override;
    void Init(const TaskRequirement& task, ITaskController& taskController, bool completed);
    void UpdateProgress();
    bool Completed() const { return _completed; }
    bool FullyCollected() const { return _fullyCollected; }
    int32_t OptionID() const { return _task.OptionId; }
    int32_t CountCollected() const;
    void ShowClaimed(uint32_t timesCoins); // it was paid so many times its coins
    DESIGN(Component, _taskTile, _taskIcon, _readyToCollect, _finishedOverlay, _open, _parent, _coinsReward, _xpReward,
           _coinsText, _xpText, _finishedButton, _itemTemplate, _countSeconds)

private:
    void Finish(uint32_t coins);
    void ShowState();

    Ref<Image> _taskTile, _taskIcon;
    Ref<Object> _readyToCollect, _finishedOverlay;
    Ref<Object> _open;   // all that an open task shows
    Ref<Object> _parent; // of the things
    Ref<Object> _coinsReward, _xpReward;
    Ref<Label> _coinsText, _xpText;
    Ref<Button> _finishedButton;
    std::string _itemTemplate;
    float _countSeconds = 0.6f; // while the coins double

    TaskRequirement _task;
    std::vector<Ref<TaskBarItemUI>> _items;
    ITaskController* _taskController = nullptr;
    bool _completed = false, _fullyCollected = false;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<ISpriteAssetProvider> _spriteAssetProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IItemsRewardsController> _rewards;
};
