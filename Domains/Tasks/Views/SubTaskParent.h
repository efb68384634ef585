#pragma once
#include "Domains/Data/Configuration/IConfigurationService.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Tasks/TasksSaveData.h"
#include "Domains/Tasks/Views/TaskBarItemUI.h"
#include "Domains/Tasks/Views/TaskClientUi.h"
#include "engine/scene/Widgets/Label.h"
#include "engine/scene/Widgets/PictureButton.h"

// The rewards of a task. Amounts of 0 are left out.
class TaskRewardsUi : public Component {
public:
    void Setup(uint32_t coins, uint32_t xp);
    DESIGN(Component, _coins, _stars, _coinsText, _starsText)

private:
    Ref<Object> _coins, _stars;
    Ref<Label> _coinsText, _starsText;
};

// The card of one task with the client behind it. When all items are there, a button replaces the rewards.
class SubTaskParent : public Component, public ISubTask {
public:
    static constexpr float GlideSeconds = 0.25f; // from place to place
    Event<Ref<SubTaskParent>> Tapped;

    void Created() override;
    void Setup(const TaskRequirement& task);
    // `available` says how many of each item the player has, by item id.
    void UpdateItems(const std::map<int32_t, int32_t>& available, bool ready);
    void PlaceAt(float x);               // lets the card glide there. New cards come from the right
    void Receive(int32_t id, Vec2 from); // an item flies in from there
    void Leave(bool pays);               // the client gets the items, is happy and leaves
    // The button calls. It is only visible when the client can be served.
    void SetCalling(bool on) { _completedButton->SetCalling(on); }

    int32_t OptionID() const override { return _task.OptionId; }
    ItemDepartmentType TaskDepartmentType() const override { return _task.ItemDepartmentType; }
    uint32_t CoinReward() const { return _task.CoinsRewards; }
    bool Completed() const override { return _ready; }
    int32_t CountCollected() const; // the higher, the nearer the task is to being ready
    Vec2 Origin() const override { return _parent->WorldPosition(); }
    void InvalidateUiState(bool isInit) override;
    DESIGN(Component, _client, _parent, _readyCard, _completedButton, _taskRewardsUi, _clients, _arrivesFrom, _thanks,
           _receiving, _rejoicing)

private:
    void AddItem(int32_t id);
    void PayFrom(Vec2 place) const;
    void Bump();

    Ref<TaskClientUi> _client;
    Ref<Object> _parent; // the parent of the needed items
    Ref<Object> _readyCard;
    Ref<PictureButton> _completedButton;
    Ref<TaskRewardsUi> _taskRewardsUi;
    int _clients = 1; // how many different people there are
    float _arrivesFrom = 300;
    std::string _thanks; // the name of a template
    // Seconds. If they are longer, the client is still there when TaskBarUI::Claim lets the others close up.
    float _receiving = 0.38f, _rejoicing = 0.25f;
    int _received = 0;

    TaskRequirement _task;
    std::vector<Ref<TaskBarItemUI>> _items;
    std::optional<float> _place;
    Running _gliding;
    bool _isNew = true, _ready = false;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IFeatureFlag> _featureFlag;
};
