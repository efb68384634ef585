/*
 * Shows the contact popup and opens a letter to support when its button is clicked. That click has
 * two listeners: the view builds the letter's URL and hands it to the device, while the popup logs
 * the tap and closes. The address comes from the remote configuration, once for the label and
 * again at each click.
 */
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/IVersion.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Support/SupportMail.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"
#include "platform/remote/IRemoteConfiguration.h"

namespace {

// A button that starts a letter to us, and our address for players who write with another program.
class SupportView : public Component {
public:
    Ref<Button> SubmitButton() const { return _submitButton; }
    void Created() override {
        _address->SetText(Address());
        Listen(_submitButton->Clicked, &SupportView::PrintAppData);
    }
    DESIGN(Component, _submitButton, _address)

private:
    std::string Address() const { return _values->GetRemoteConfigStringValue("SupportEmailAddress"); }
    // Reads the address anew, so the letter goes to the one configured at the click, even if the
    // label was filled earlier.
    void PrintAppData() {
        _device->OpenUrl(
            SupportMail::Address(Address(), _player->PlayerId(), _version->GetVersion(), _device->Facts()));
    }
    Ref<Button> _submitButton;
    Ref<Label> _address;
    Inject<IRemoteConfiguration> _values;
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
    // This override would hide the base's other overloads of Open, so the using line below brings
    // them back.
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
