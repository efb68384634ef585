#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"
#include "engine/scene/Button.h"

// Something for a video: it can be tapped only while there is one for its place.
class RewardedAdButton : public Component {
public:
    Event<> Watched;                 // to its end: time to pay
    Event<bool> AvailabilityChanged; // while the button is seen
    bool IsAvailable() const;
    void SetPlacement(MediationPlacementNameType placement);

    void Created() override;
    void Enabled() override { Refresh(); }
    DESIGN(Component, _placement, _cooldown)

private:
    void Watch();
    void Refresh();

    MediationPlacementNameType _placement{};
    float _cooldown = 3; // seconds after a tap
    bool _isCooling = false;
    Ref<Button> _button;
    Inject<IMediationManager> _mediationManager;
};
