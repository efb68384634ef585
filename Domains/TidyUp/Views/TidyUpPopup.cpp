#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Popups/Views/PopupUi.h"

namespace {

// Tidies up the board in return for a video.
class TidyUpPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::TidyUp; }
    void Created() override {
        _rvButton->Promise([](Vec2) { ItemObserver::FireEvent(ItemEvent::ItemsTidyUpRequest); });
        Listen(_rvButton->Watched, &TidyUpPopup::Close);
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
        PopupUi::Open();
    }
    DESIGN(PopupUi, _rvButton, _sparkles)

private:
    Ref<RewardedAdButton> _rvButton;
    Ref<Object> _sparkles;
    Inject<IOneTimeBool> _flags;
};
COMPONENT(TidyUpPopup)

} // namespace
