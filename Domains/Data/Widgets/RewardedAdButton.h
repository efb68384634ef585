#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "engine/scene/Button.h"

// Something for a video: it can be tapped only while there is one for its place, and new players don't see it.
class RewardedAdButton : public Component {
public:
    // The tap settles what the video pays, and it is paid in the call that counts the video, even when the button
    // promises something else by then or is gone. So a payment holds rules and values, never a view.
    using Payment = std::function<void(Vec2 from)>; // the button's place, for what flies
    void Promise(Payment payment) { _payment = std::move(payment); }

    Event<> Watched;                 // to its end, and paid: time to show it
    Event<> BrokenOff;               // closed too early: nothing is paid, and it can be tapped again
    Event<bool> AvailabilityChanged; // while its place is seen, and the button perhaps not
    bool IsAvailable() const;        // now, for this player
    bool CanShowRvClaim() const;     // the player is far enough
    std::string PlacementName() const;
    void SetPlacement(MediationPlacementNameType placement);
    void RefreshState();

    void Created() override;
    void Enabled() override { RefreshState(); }
    DESIGN(Component, _placement, _cooldown)

protected:
    virtual void Tapped() { Watch(); }
    void Watch();
    Ref<Button> _button;

private:
    void HideFromNewPlayers();

    MediationPlacementNameType _placement{};
    Payment _payment;
    float _cooldown = 3; // seconds after a tap
    bool _isCooling = false, _isWatching = false, _isTooEarly = false;
    Inject<IMediationManager> _mediationManager;
    Inject<IMediationConfiguration> _mediationConfiguration;
    Inject<ICurrentEpisode> _episode;
};
