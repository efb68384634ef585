#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Data/UI/Hints.h"
#include "engine/core/Log.h"

void RewardedAdButton::Created() {
    _button = GetObject().Get<Button>();
    Listen(_button->Clicked, [this] {
        if (!_isCooling && !_isWatching) Tapped();
    });
    Listen(_mediationManager->OnRvAdAvailable, [this](const RewardedVideoData&) {
        RefreshState();
        auto place = GetObject().Parent();
        if (place && place->ActiveInTree()) AvailabilityChanged(IsAvailable());
    });
    Listen(_mediationManager->OnRvAdBrokenOff, [this] {
        if (!std::exchange(_isWatching, false)) return;
        RefreshState();
        BrokenOff();
    });
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, [this](int32_t) { HideFromNewPlayers(); });
    RefreshState();
}

std::string RewardedAdButton::PlacementName() const {
    return EnumUtils<MediationPlacementNameType>::GetDisplayName(_placement);
}

bool RewardedAdButton::CanShowRvClaim() const {
    return _episode->CurrentEpisodeId() > _mediationConfiguration->MediationConfiguration().MinimumEpisodeRv;
}

bool RewardedAdButton::IsAvailable() const {
    return CanShowRvClaim() && _mediationManager->IsRewardedAdAvailable(PlacementName());
}

void RewardedAdButton::LogAvailability(const std::string& name, std::string_view tag) const {
    LogInfo(name + ": rv available: " + (IsAvailable() ? "True" : "False"), tag);
}

void RewardedAdButton::SetPlacement(MediationPlacementNameType placement) {
    _placement = placement;
    RefreshState();
}

void RewardedAdButton::HideFromNewPlayers() {
    if (!CanShowRvClaim()) {
        if (GetObject().Active()) _isTooEarly = true;
        SetActive(false);
    } else if (std::exchange(_isTooEarly, false)) SetActive(true);
}

void RewardedAdButton::RefreshState() {
    if (!_button) return;
    HideFromNewPlayers();
    _button->SetInteractable(_isWatching || (!_isCooling && IsAvailable())); // not grey during its own video
}

void RewardedAdButton::Watch() {
    static constexpr float Paying = 0.5f; // seconds in which the popup around the button can close
    _isCooling = _cooldown > 0;
    After(RealSeconds(_cooldown), [this] {
        _isCooling = false;
        RefreshState();
    });
    auto watched = [self = Ref<RewardedAdButton>(this), pay = _payment,
                    from = GetObject().WorldPosition()](const std::string&) {
        pay(from);
        if (!self) return;
        self->_isWatching = false;
        self->After(RealSeconds(Paying), [self] { self->RefreshState(); });
        self->Watched();
    };
    _isWatching = _mediationManager->ShowRewardedVideoByKey(watched, PlacementName());
    if (_isWatching) return;
    ShowTextHint("No video\nright now", GetObject().WorldPosition());
    RefreshState();
    BrokenOff();
}
COMPONENT(RewardedAdButton)
