#include "Domains/Data/Widgets/MiniSlotMachine.h"
#include "Domains/Data/Core/RandomUtils.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/scene/Motions.h"

// ---- the reel

void RvMiniSlotMachineView::Setup(const std::vector<ItemConfigAmount>& rewards) {
    ForceStop();
    DestroyChildren(_itemContainer);
    _cells.clear();
    _count = int(rewards.size());
    if (!_count) return;
    for (int i = -1; i < _count + _visibleItems; ++i) { // both ends overlap, so that the loop has no visible seam
        auto& reward = rewards[size_t(i + _count) % size_t(_count)];
        auto cell = Instantiate<Image>(_slotTemplate, _itemContainer);
        cell->SetPicture(ItemPicture(reward.ItemConfigData->ID));
        cell->GetObject().SetSize({_itemHeight, _itemHeight});
        cell->GetObject().SetPosition({0, Pitch() * float(i)});
        _cells.push_back(cell);
    }
    MoveTo(0);
}

void RvMiniSlotMachineView::MoveTo(float y) {
    _y = -std::fmod(std::fmod(-y, CycleHeight()) + CycleHeight(), CycleHeight());
    _itemContainer->SetPosition({0, _y});
}

void RvMiniSlotMachineView::StartEndlessSpin() {
    if (IsSpinning() || !_count) return;
    _isEndlessSpinning = true;
    if (_spinSound) _spinSound->StartLoop();
}

void RvMiniSlotMachineView::Update(float seconds) {
    if (_isEndlessSpinning) MoveTo(_y - Pitch() * _endlessSpinSpeed * seconds);
}

void RvMiniSlotMachineView::StopAtResult(int resultIndex) {
    if (!_isEndlessSpinning) return;
    _isEndlessSpinning = false;
    int index = resultIndex < 0 ? RandomUtils::Next(_count) : std::min(resultIndex, _count - 1);
    float from = _y, way = CycleHeight() + Pitch() * float(index) + from;
    if (way < CycleHeight()) way += CycleHeight();
    float seconds = 2 * way / (Pitch() * _endlessSpinSpeed); // the reel slows down from its full speed
    _stop = Play(Animate(0, way, seconds, [this, from](float gone) { MoveTo(from - gone); })
                     .Ease(Ease::OutQuad)
                     .OnDone([this, index] { Complete(index); }));
}

// The reel rolls a little too far, and back.
void RvMiniSlotMachineView::Complete(int index) {
    static constexpr float TooFar = 0.22f, Forward = 0.12f, Back = 0.3f;
    if (_spinSound) _spinSound->StopLoop(0.1f);
    SfxManager::PlayClip(_stopSound);
    float rest = -Pitch() * float(index), over = rest - Pitch() * TooFar;
    _stop = Play(Animate(rest, over, Forward, [this](float y) { _itemContainer->SetPosition({0, y}); })
                     .Ease(Ease::OutSine)
                     .Then(Animate(over, rest, Back, [this](float y) {
                               _itemContainer->SetPosition({0, y});
                           }).Ease(Ease::OutBack)));
    Play(Motion("wonThing", _cells[size_t(index + 1)]));
    OnSpinComplete(index);
}

void RvMiniSlotMachineView::ForceStop() {
    _isEndlessSpinning = false;
    _stop.Stop();
    if (_spinSound) _spinSound->StopLoop();
}

// ---- the machine

void RvMiniSlotMachineManager::Created() {
    Listen(_slotMachine->OnSpinComplete, [this](int index) {
        Play(Motion("heartHops", _heart));
        _win->SetActive(true);
        OnSpinRewardSelected(_rewardItems[size_t(index)]);
    });
}

void RvMiniSlotMachineManager::Setup(const std::vector<RvMiniGameReward>& rewards) {
    std::vector<ItemConfigAmount> items;
    for (auto& reward : rewards)
        items.push_back(_itemsDataProvider->GetRandomItemOfGroupDepartmentAndRank(reward.ItemType, reward.Rank,
                                                                                  ItemDepartmentType::All));
    _rewardItems = std::move(items);
    _slotMachine->Setup(_rewardItems);
    _win->SetActive(false);
}

void RvMiniSlotMachineManager::StartSpinAnimation() {
    if (_slotMachine->IsSpinning()) return;
    SfxManager::PlayClip(_leverSound);
    Play(Motion("leverPulled", _lever));
    _pull = After(GameSeconds(_leverDownAfter), [this] {
        _slotMachine->StartEndlessSpin();
        OnSpinStarted();
    });
}

void RvMiniSlotMachineManager::StopRewardedSpin(int guaranteedRewardIndex) {
    _slotMachine->StopAtResult(guaranteedRewardIndex);
}

void RvMiniSlotMachineManager::StopWithoutReward() {
    _pull.Stop();
    _slotMachine->ForceStop();
}

COMPONENT(RvMiniSlotMachineView)
COMPONENT(RvMiniSlotMachineManager)
