#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"

namespace {

// Explains the game with a little film that starts from the beginning each time.
class HowToPlayPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::HowToPlay; }
    void Created() override { Listen(_closeButton->Clicked, &HowToPlayPopup::Close); }
    void Open() override {
        LogGameEvent("FTUE_how_to_play_clicked");
        PopupUi::Open();
    }
    using PopupUi::Open;
    DESIGN(PopupUi, _closeButton)

private:
    Ref<Button> _closeButton;
};
COMPONENT(HowToPlayPopup)

} // namespace
