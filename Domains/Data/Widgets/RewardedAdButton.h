#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "engine/scene/Button.h"
#include "engine/scene/Deliberate.h"

// A button that pays something for watching a video. It works only while a video is ready. New players don't see it.
class RewardedAdButton : public Deliberate {
public:
    // The tap decides what the video pays. The payment runs in the same call that counts the video, even if the button
    // has changed or is gone by then. So it must capture only rules and values, never a view.
    using Payment = std::function<void(Vec2 from)>; // from: the button's position, where rewards start to fly
    void Promise(Payment payment) { _payment = std::move(payment); }

    Event<> Watched;                 // fires when the video was watched and has paid. Views can show it now
    Event<> BrokenOff;               // fires if there was no video, or if it was closed too early. Nothing is paid then
    Event<bool> AvailabilityChanged; // also fires while only the button's parent is visible
    bool IsAvailable() const;        // whether this player can watch a video now
    bool CanShowRvClaim() const;     // whether the player's episode is late enough
    void LogAvailability(const std::string& name, std::string_view tag = {}) const;
    std::string PlacementName() const;
    void SetPlacement(MediationPlacementNameType placement);
    void RefreshState();

    void Created() override;
    void Enabled() override { RefreshState(); }
    DESIGN(Deliberate, _placement, _cooldown)

protected:
    virtual void Tapped() { Watch(); }
    void Watch();
    Ref<Button> _button;

private:
    void HideFromNewPlayers();

    MediationPlacementNameType _placement{};
    Payment _payment;
    float _cooldown = 3; // seconds after a tap until the button works again
    bool _isCooling = false, _isWatching = false, _isTooEarly = false;
    Inject<IMediationManager> _mediationManager;
    Inject<IMediationConfiguration> _mediationConfiguration;
    Inject<ICurrentEpisode> _episode;
};
