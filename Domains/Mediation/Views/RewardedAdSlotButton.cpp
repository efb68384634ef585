#include "Domains/Data/Widgets/RewardedAdSlotButton.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/core/Log.h"
#include "engine/scene/Pointer.h"

void RewardedAdSlotButton::Created() {
    RewardedAdButton::Created();
    Listen(_rvMiniSlotMachineManager->OnSpinStarted, [this] { _state = SlotMachineState::Spinning; });
    Listen(_rvMiniSlotMachineManager->OnSpinRewardSelected, &RewardedAdSlotButton::RewardSelected);
    Listen(Watched, [this] { OnRewardSelected(ItemConfigAmount(_selectedReward)); });
    Listen(AvailabilityChanged, [this](bool isAvailable) {
        if (isAvailable && _isWanted && !GetObject().Active()) InitiateSpin();
    });
}

bool RewardedAdSlotButton::CanWin() const {
    auto* rewards = _rvMiniGameConfiguration->GetRvMiniGameRewards(PlacementName());
    return rewards && !rewards->empty() && IsAvailable();
}

void RewardedAdSlotButton::InitiateSpin() {
    if (_state == SlotMachineState::Spinning || _state == SlotMachineState::Stopping) return;
    _isWanted = true;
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
    _isWanted = false;
    _next.Stop();
    _rvMiniSlotMachineManager->StopWithoutReward();
    _state = SlotMachineState::Idle;
}

// The first tap stops the reel. If the player closes the video early, a later tap starts another one for the same item.
void RewardedAdSlotButton::Tapped() {
    bool isSpinning = _state == SlotMachineState::Spinning;
    bool isRetry = _state == SlotMachineState::Rewarded && !_next.Active();
    if (!isSpinning && !isRetry) return;
    OnStopped();
    if (isRetry) return Watch();
    _state = SlotMachineState::Stopping;
    SfxManager::PlayClip(_spinStopTapSound);
    _rvMiniSlotMachineManager->StopRewardedSpin();
}

void RewardedAdSlotButton::RewardSelected(const ItemConfigAmount& reward) {
    LogInfo("rewarded-ad-slot-button: reward selected: " + reward.ItemConfigData->ItemName,
            "RewardedAdButton_" + PlacementName());
    _selectedReward = reward;
    _state = SlotMachineState::Rewarded;
    RewardedAdButton::Promise([pay = _bonusPayment, reward](Vec2 from) { pay(reward, from); });
    _next = After(GameSeconds(_rvVideoDelay), [this] { Watch(); });
}

COMPONENT(RewardedAdSlotButton)
