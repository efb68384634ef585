#include "Domains/Tasks/Views/SubTaskParent.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/scene/Motions.h"

void TaskRewardsUi::Setup(uint32_t coins, uint32_t xp) {
    _coins->SetActive(coins > 0);
    _stars->SetActive(xp > 0);
    _coinsText->SetText(std::to_string(coins));
    _starsText->SetText(std::to_string(xp));
}

void SubTaskParent::Created() {
    Listen(_completedButton->Clicked, [this] { Tapped(this); });
    UiEventsObserver::AddListener<UIEvents::UiBump>(this, &SubTaskParent::Bump);
}

void SubTaskParent::Setup(const TaskRequirement& task) {
    _task = task;
    // Each task always has the same client. Nobody comes twice in an episode, unless two ids are as far apart as there
    // are people. Unsigned, because the ids may be anything.
    auto person = (uint32_t(task.EpisodeId) * 5 + uint32_t(task.OptionId)) % uint32_t(_clients);
    _client->Setup(1 + int(person));
    _taskRewardsUi->Setup(task.CoinsRewards, task.XpRewards);
    for (auto id : task.NeededItemIds)
        if (std::ranges::none_of(_items, [id](auto& item) { return item->ItemConfig()->ID == id; })) AddItem(id);
}

void SubTaskParent::AddItem(int32_t id) {
    auto* config = _itemsDataProvider->GetItem(id);
    if (!config) return LogInfo(Format("%d not available in database", int(id)));
    auto item = Instantiate<TaskBarItemUI>("tasks/item", _parent);
    item->Init(*config, int32_t(std::ranges::count(_task.NeededItemIds, id)));
    Listen(item->Settled, [this] { InvalidateUiState(false); });
    _items.push_back(item);
}

int32_t SubTaskParent::CountCollected() const {
    int32_t count = 0;
    for (auto& item : _items) count += item->Collected() + (item->FullyCollected() ? 10 : 0);
    return count;
}

void SubTaskParent::UpdateItems(const std::map<int32_t, int32_t>& available, bool ready) {
    _ready = ready;
    for (auto& item : _items) {
        bool missing = !item->FullyCollected();
        item->ShowProgress(available, _isNew);
        if (missing && item->FullyCollected() && !_isNew) _client->LookDown();
    }
    TaskBarItemUI::Sort(_items);
    InvalidateUiState(std::exchange(_isNew, false));
}

// The button appears when the last check mark has arrived.
void SubTaskParent::InvalidateUiState(bool isInit) {
    bool ready = Completed() && std::ranges::none_of(_items, [](auto& item) { return item->IsPending(); });
    _taskRewardsUi->SetActive(!ready && !_featureFlag->IsTaskPanelEnabled()); // the panel shows them
    if (_completedButton->GetObject().Active() == ready) return;
    _readyCard->SetActive(ready);
    _completedButton->SetActive(ready);
    if (!ready || isInit) return;
    Play(Motion("turnsMint", _readyCard));
    Play(Motion("rises", _completedButton, 0.12f));
}

void SubTaskParent::Bump() {
    if (Completed()) Play(Motion("taskCalls", this));
}

void SubTaskParent::PlaceAt(float x) {
    if (_place == x) return;
    bool arrives = !_place, forward = _place > x;
    _place = x;
    if (arrives) {
        GetObject().SetPosition({x + _arrivesFrom, 0});
        Play(Motion("taskArrives", this));
    }
    if (forward) GetObject().SetSorting(Sort{0, 1}); // a card that moves forward passes in front of the others
    auto glide = MoveToX(this, x, GlideSeconds).Ease(arrives || forward ? Ease::OutBack : Ease::InOutSine);
    _gliding.Stop();
    _gliding = Play(std::move(glide).OnDone([this] { GetObject().SetSorting({}); }));
}

void SubTaskParent::Receive(int32_t id, Vec2 from) {
    auto item = std::ranges::find(_items, id, [](auto& wanted) { return wanted->ItemConfig()->ID; });
    if (item == _items.end()) return;
    auto given = Instantiate("tasks/given", &(*item)->GetObject());
    given->Find("icon")->Get<Image>()->SetPicture(ItemPicture(id));
    given->SetWorldPosition(from);
    Vec2 start = given->Position(), middle = start * 0.5f + Vec2{start.X * 0.15f, 60};
    float after = 0.06f * float(_received++);
    (*item)->Expect();
    Play(Motion("itemGiven", given, after, _receiving));
    auto fly = MoveAlong(given, {start, middle, {}}, _receiving).Ease(Ease::InOutSine).Delay(after);
    Play(std::move(fly).OnDone([given, wanted = *item] {
        Destroy(given);
        wanted->Receive();
    }));
}

void SubTaskParent::PayFrom(Vec2 place) const {
    auto fly = [place](ItemCollectionType collection, uint32_t amount) {
        if (amount)
            UiEventsObserver::FireEvent<UIEvents::UiCollectionUpdate>(
                CurrencyUiCollectionData{place, collection, int32_t(amount)});
    };
    fly(ItemCollectionType::Coins, _task.CoinsRewards);
    fly(ItemCollectionType::Stars, _task.XpRewards);
}

void SubTaskParent::Leave(bool pays) {
    GetObject().SetInteractable(false);
    Play(Motion("serveGoes", _completedButton));
    After(GameSeconds(_receiving), [this, pays] {
        if (pays) PayFrom(Origin());
        Instantiate(_thanks, &_client->GetObject());
        _client->Rejoice(_rejoicing);
        Play(Motion("taskCalls", this));
    });
    Play(Motion("taskLeaves", this, _receiving + _rejoicing).OnDone([this] { Destroy(this); }));
}

COMPONENT(TaskRewardsUi)
COMPONENT(SubTaskParent)
