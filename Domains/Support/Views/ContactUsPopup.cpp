#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/IVersion.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Support/SupportMail.h"
#include "engine/scene/Button.h"

namespace {

// A button that begins a letter to us, wherever it stands.
class SupportView : public Component {
public:
    Ref<Button> SubmitButton() const { return _submitButton; }
    void Created() override { Listen(_submitButton->Clicked, &SupportView::PrintAppData); }
    DESIGN(Component, _submitButton)

private:
    void PrintAppData() {
        _device->OpenUrl(SupportMail::Address(_player->PlayerId(), _version->GetVersion(), _device->Facts()));
    }
    Ref<Button> _submitButton;
    Inject<IPlayerIdentify> _player;
    Inject<IVersion> _version;
    Inject<IDevice> _device;
};
COMPONENT(SupportView)

class ContactUsPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::ContactUs; }
    void Created() override {
        Listen(_supportView->SubmitButton()->Clicked, [this] {
            LogGameEvent("contact_us_tap");
            Close();
        });
    }
    void Open() override {
        PopupUi::Open();
        LogGameEvent("contact_us_open");
    }
    using PopupUi::Open;
    DESIGN(PopupUi, _supportView)

private:
    Ref<SupportView> _supportView;
};
COMPONENT(ContactUsPopup)

} // namespace
