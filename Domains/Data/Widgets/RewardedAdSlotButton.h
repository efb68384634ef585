#pragma once
#include "Domains/Data/Widgets/MiniSlotMachine.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"

// A bonus for a video, drawn by a little machine on the button: a tap stops its reel, and the video follows. It stands
// in the template switched off; the screen begins the spin when its own entry is over.
class RewardedAdSlotButton : public RewardedAdButton {
public:
    using BonusPayment = std::function<void(const ItemConfigAmount& won, Vec2 from)>;
    void Promise(BonusPayment payment) { _bonusPayment = std::move(payment); }

    Event<const ItemConfigAmount&> OnRewardSelected; // the video was watched, and this was paid
    Event<> OnStopped;                               // the player has decided for the bonus
    bool CanWin() const;                             // this player, here and now
    void InitiateSpin();                             // shows the button, if he can
    void CancelSpin();                               // the player goes without it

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
    ItemConfigAmount _selectedReward;
    BonusPayment _bonusPayment;
    Running _next; // the spin, or the video, that is about to begin
    Inject<IRvMiniGameConfiguration> _rvMiniGameConfiguration;
};
