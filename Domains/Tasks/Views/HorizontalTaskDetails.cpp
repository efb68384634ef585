#include "Domains/Tasks/Views/HorizontalTaskDetails.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Tasks/Views/TaskBarUI.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/scene/Motions.h"

COMPONENT(HorizontalTaskBarItemUI)

void HorizontalTaskDetails::Created() {
    Listen(_finishedButton->Clicked, [this] {
        if (_taskController->ProcessTaskComplete(_task.OptionId)) ShowClaimed(1);
    });
}

void HorizontalTaskDetails::Init(const TaskRequirement& task, ITaskController& taskController, bool completed) {
    static constexpr const char* Tiles[] = {"rose", "gold", "lilac", "mint", "blush"};
    _task = task;
    _taskController = &taskController;
    _completed = completed;
    _spriteAssetProvider->GetDepartmentIconSprite(task.ItemDepartmentType,
                                                  [this](auto* picture) { _taskIcon->SetPicture(picture); });
    _taskTile->SetPicture(
        FindPicture(std::string("tile-") + Tiles[size_t(task.ItemDepartmentType) % std::size(Tiles)]));
    _coinsReward->SetActive(task.CoinsRewards > 0);
    _xpReward->SetActive(task.XpRewards > 0);
    _coinsText->SetText(std::to_string(task.CoinsRewards));
    _xpText->SetText(std::to_string(task.XpRewards));
    for (auto [id, count] : EnumerableExtensions::MapToFrequencyDictionary(task.NeededItemIds)) {
        auto* config = _itemsDataProvider->GetItem(id);
        if (!config) {
            LogInfo(Format("%d not available in task ui therefore not available in the database", int(id)));
            continue;
        }
        _items.push_back(Instantiate<TaskBarItemUI>(_itemTemplate, _parent));
        _items.back()->Init(*config, count);
    }
    ShowState();
}

void HorizontalTaskDetails::UpdateProgress() {
    // ShowClaimed() shows completed tasks one after the other.
    if (_tasksDataProvider->IsTaskCompleted(_task.OptionId)) return;
    for (auto& item : _items) item->ShowProgress(_taskController->AvailableItems(), true);
    TaskBarItemUI::Sort(_items);
    _fullyCollected = _taskController->CanCompleteTask(_task.OptionId);
    ShowState();
}

int32_t HorizontalTaskDetails::CountCollected() const {
    int32_t count = 0;
    for (auto& item : _items) count += item->Collected();
    return count;
}

void HorizontalTaskDetails::ShowState() {
    _open->SetActive(!_completed);
    _finishedOverlay->SetActive(_completed);
    _readyToCollect->SetActive(_fullyCollected && !_completed);
    _finishedButton->SetInteractable(_fullyCollected);
}

// ---- claimed

void HorizontalTaskDetails::ShowClaimed(uint32_t timesCoins) {
    uint32_t coins = timesCoins * _task.CoinsRewards;
    if (timesCoins == 1) return Finish(coins);
    auto count = Animate(float(_task.CoinsRewards), float(coins), _countSeconds,
                         [this](float now) { _coinsText->SetText(std::to_string(int(now))); });
    Play(Motion("buttonPunch", _coinsReward));
    Play(std::move(count).Ease(Ease::OutSine).Wait(0.8f).OnDone([this, coins] { Finish(coins); }));
}

void HorizontalTaskDetails::Finish(uint32_t coins) {
    auto fly = [this](CurrencyType currency, uint32_t amount, Ref<Label> from) {
        _rewards->CollectCurrencyReward(currency, int32_t(amount), from->GetObject().WorldPosition(), "task_complete",
                                        RewardPart::ViewOnly);
    };
    fly(CurrencyType::Xp, _task.XpRewards, _xpText);
    fly(CurrencyType::Coins, coins, _coinsText);
    _completed = true;
    ShowState();
    Play(FadeTo(_finishedOverlay, 1, 0.2f).Ease(Ease::OutSine));
    TaskBarUI::OnCollectedTaskBar();
    Claimed();
}
COMPONENT(HorizontalTaskDetails)
