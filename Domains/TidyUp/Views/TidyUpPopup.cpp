#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/core/Log.h"
#include "engine/scene/Animator.h"

namespace {

constexpr const char* LogTag = "TidyupPopup";

// Tidies up the board in return for a video.
class TidyUpPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::TidyUp; }
    void Created() override {
        _rvButton->Promise([](Vec2) { ItemObserver::FireEvent(ItemEvent::ItemsTidyUpRequest); });
        Listen(_rvButton->Watched, [this] {
            LogInfo("tidyup reward received", LogTag);
            Close();
        });
        Listen(_rvButton->AvailabilityChanged,
               [this](bool) { _rvButton->LogAvailability("tidyup-rv-button", LogTag); });
        Listen(_popupManager->OnPopupEvent, [this](PopupType popup, bool isOpen) {
            if (popup != Type()) _sparkles->SetActive(!isOpen); // the sparkles would shine through the other popup
        });
    }
    using PopupUi::Open;
    void Open() override {
        static const std::string FirstTime = "FTUE_first_tidy_popup";
        if (!_flags->IsCompletedKey(FirstTime)) {
            _flags->CompleteByKey(FirstTime);
            LogGameEvent(FirstTime);
        }
        _rvButton->LogAvailability("tidy-rv-button");
        PopupUi::Open();
    }
    DESIGN(PopupUi, _rvButton, _sparkles)

private:
    Ref<RewardedAdButton> _rvButton;
    Ref<Object> _sparkles;
    Inject<IOneTimeBool> _flags;
};
COMPONENT(TidyUpPopup)

// Something sweeps over the board while its things move.
class TidyUpAnimation : public Component {
public:
    void Created() override {
        OnSwooshAnimationEnd();
        ItemObserver::AddListener<ItemEvent::ItemsTidyUpRequest>(this, [this] {
            _animator->SetActive(true);
            _animator->PlayClip("swoosh");
        });
    }
    void OnSwooshAnimationEnd() { _animator->SetActive(false); }
    DESIGN(Component, _animator, &TidyUpAnimation::OnSwooshAnimationEnd)

private:
    Ref<Animator> _animator;
};
COMPONENT(TidyUpAnimation)

} // namespace
