#pragma once
#include "Domains/Data/Widgets/MiniSlotMachine.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"

// A button with a small slot machine that draws a bonus. A tap stops the reel, and then the video starts. The button is
// hidden in its template; the popup calls InitiateSpin() when it is ready.
class RewardedAdSlotButton : public RewardedAdButton {
public:
    using BonusPayment = std::function<void(const ItemConfigAmount& won, Vec2 from)>;
    void Promise(BonusPayment payment) { _bonusPayment = std::move(payment); }

    Event<const ItemConfigAmount&> OnRewardSelected; // fires when the video was watched and this bonus is paid
    Event<> OnStopped;                               // fires when the player has tapped, and a video will follow
    bool CanWin() const;                             // whether this player can get a bonus now
    void InitiateSpin();                             // shows the button as soon as CanWin()
    void CancelSpin();                               // the player doesn't want the bonus

    void Created() override;
    DESIGN(RewardedAdButton, _rvMiniSlotMachineManager, _spinStopTapSound, _spinInitDelay, _rvVideoDelay)

protected:
    void Tapped() override;

private:
    enum class SlotMachineState { Idle, Spinning, Stopping, Rewarded };
    void RewardSelected(const ItemConfigAmount& reward);

    Ref<RvMiniSlotMachineManager> _rvMiniSlotMachineManager;
    std::string _spinStopTapSound;
    float _spinInitDelay = 0.5f, _rvVideoDelay = 2; // seconds
    SlotMachineState _state = SlotMachineState::Idle;
    bool _isWanted = false; // the popup offers the bonus, but the video may still be loading
    ItemConfigAmount _selectedReward;
    BonusPayment _bonusPayment;
    Running _next; // the spin or video that begins next
    Inject<IRvMiniGameConfiguration> _rvMiniGameConfiguration;
};
