#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"

namespace {

// Puts the board in order for a video.
class TidyUpPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::TidyUp; }
    void Created() override {
        Listen(_rvButton->Clicked, &TidyUpPopup::OnRvClick);
        Listen(_mediationManager->OnRvAdAvailable,
               [this](const RewardedVideoData& video) { _rvButton->SetInteractable(video.IsAvailable); });
        Listen(_popupManager->OnPopupEvent, [this](PopupType popup, bool isOpen) {
            if (popup != Type()) _sparkles->SetActive(!isOpen); // they would shine through it
        });
    }
    using PopupUi::Open;
    void Open() override {
        _rvButton->SetInteractable(_mediationManager->IsRewardedAdAvailable(Placement()));
        static const std::string FirstTime = "FTUE_first_tidy_popup";
        if (!_flags->IsCompletedKey(FirstTime)) {
            _flags->CompleteByKey(FirstTime);
            LogGameEvent(FirstTime);
        }
        PopupUi::Open();
    }
    DESIGN(PopupUi, _rvButton, _sparkles, _purchaseCooldown)

private:
    static std::string Placement() {
        return EnumUtils<MediationPlacementNameType>::GetDisplayName(MediationPlacementNameType::TidyUp);
    }
    void OnRvClick() {
        _rvButton->SetInteractable(false);
        After(RealSeconds(_purchaseCooldown), [this] { _rvButton->SetInteractable(true); });
        Ref<TidyUpPopup> popup(this);
        _mediationManager->ShowRewardedVideoByKey(
            [popup](const std::string&) {
                if (popup) popup->TidyUp();
                else ItemObserver::FireEvent<ItemEvent::ItemsTidyUpRequest>(); // watched is watched
            },
            Placement());
    }
    void TidyUp() {
        After(RealSeconds(_closeTime + 0.1f), [] { ItemObserver::FireEvent<ItemEvent::ItemsTidyUpRequest>(); });
        Close();
    }

    Ref<Button> _rvButton;
    Ref<Object> _sparkles;
    float _purchaseCooldown = 3;
    Inject<IMediationManager> _mediationManager;
    Inject<IOneTimeBool> _flags;
};
COMPONENT(TidyUpPopup)

} // namespace
