#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Data/Common/EnumUtils.h"

static std::string KeyOf(MediationPlacementNameType placement) {
    return EnumUtils<MediationPlacementNameType>::GetDisplayName(placement);
}

void RewardedAdButton::Created() {
    _button = GetObject().Get<Button>();
    Listen(_button->Clicked, &RewardedAdButton::Watch);
    Listen(_mediationManager->OnRvAdAvailable, [this](const RewardedVideoData&) {
        Refresh();
        if (GetObject().ActiveInTree()) AvailabilityChanged(IsAvailable());
    });
    Refresh();
}

bool RewardedAdButton::IsAvailable() const { return _mediationManager->IsRewardedAdAvailable(KeyOf(_placement)); }

void RewardedAdButton::SetPlacement(MediationPlacementNameType placement) {
    _placement = placement;
    Refresh();
}

void RewardedAdButton::Refresh() {
    if (_button) _button->SetInteractable(!_isCooling && IsAvailable());
}

void RewardedAdButton::Watch() {
    _isCooling = true;
    After(RealSeconds(_cooldown), [this] {
        _isCooling = false;
        Refresh();
    });
    Refresh();
    auto watched = [self = Ref<RewardedAdButton>(this)](const std::string&) {
        if (self) self->Watched();
    };
    _mediationManager->ShowRewardedVideoByKey(watched, KeyOf(_placement));
}
COMPONENT(RewardedAdButton)
