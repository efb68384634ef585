#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"

namespace {

// Explains the sketchbook with a little film that starts from the beginning each time.
class SketchBookHowToPlayPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::SketchBookHowTo; }
    void Created() override { Listen(_closeButton->Clicked, &SketchBookHowToPlayPopup::Close); }
    using PopupUi::Open;
    void Open() override {
        LogGameEvent("sb_htp_open");
        PopupUi::Open();
    }
    void Close() override {
        PopupUi::Close();
        LogGameEvent("sb_htp_closed");
    }
    DESIGN(PopupUi, _closeButton)

private:
    Ref<Button> _closeButton;
};
COMPONENT(SketchBookHowToPlayPopup)

} // namespace
