#include "Domains/Data/Widgets/RewardedAdSlotButton.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/core/Log.h"
#include "engine/scene/Pointer.h"

void RewardedAdSlotButton::Created() {
    RewardedAdButton::Created();
    Listen(_rvMiniSlotMachineManager->OnSpinStarted, [this] { _state = SlotMachineState::Spinning; });
    Listen(_rvMiniSlotMachineManager->OnSpinRewardSelected, &RewardedAdSlotButton::RewardSelected);
    Listen(Watched, [this] { OnRewardSelected(ItemConfigAmount(_selectedReward)); });
}

bool RewardedAdSlotButton::CanWin() const {
    auto* rewards = _rvMiniGameConfiguration->GetRvMiniGameRewards(PlacementName());
    return rewards && !rewards->empty() && IsAvailable();
}

void RewardedAdSlotButton::InitiateSpin() {
    if (_state == SlotMachineState::Spinning || _state == SlotMachineState::Stopping) return;
    if (!CanWin()) return SetActive(false);
    try {
        _rvMiniSlotMachineManager->Setup(*_rvMiniGameConfiguration->GetRvMiniGameRewards(PlacementName()));
    } catch (const std::exception& missing) {
        LogWarning("The slot machine of " + PlacementName() + " has no items: " + missing.what(),
                   "RewardedAdSlotButton");
        return SetActive(false);
    }
    SetActive(true);
    Pointer::LockBriefly();
    _state = SlotMachineState::Idle;
    _selectedReward = {};
    _next = After(GameSeconds(_spinInitDelay), [this] { _rvMiniSlotMachineManager->StartSpinAnimation(); });
}

void RewardedAdSlotButton::CancelSpin() {
    _next.Stop();
    _rvMiniSlotMachineManager->StopWithoutReward();
    _state = SlotMachineState::Idle;
}

// The first tap stops the reel. If the player closes the video early, a later tap starts another one for the same item.
void RewardedAdSlotButton::Tapped() {
    if (_state == SlotMachineState::Rewarded && !_next.Active()) return Watch();
    if (_state != SlotMachineState::Spinning) return;
    _state = SlotMachineState::Stopping;
    SfxManager::PlayClip(_spinStopTapSound);
    OnStopped();
    _rvMiniSlotMachineManager->StopRewardedSpin();
}

void RewardedAdSlotButton::RewardSelected(const ItemConfigAmount& reward) {
    _selectedReward = reward;
    _state = SlotMachineState::Rewarded;
    RewardedAdButton::Promise([pay = _bonusPayment, reward](Vec2 from) { pay(reward, from); });
    _next = After(GameSeconds(_rvVideoDelay), [this] { Watch(); });
}

COMPONENT(RewardedAdSlotButton)
