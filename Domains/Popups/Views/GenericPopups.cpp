// Popups that all features use.
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// Shows the title and message of its GenericPopupData and closes with its button.
class GenericErrorPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::GeneralError; }
    void Created() override { Listen(_closeButton->Clicked, &GenericErrorPopup::Close); }
    void Open(PopupDataPtr data) override {
        auto message = std::dynamic_pointer_cast<GenericPopupData>(data);
        // Null or other data gives no text to show. CancelOpenAction() takes the type off the
        // stack while OpenView() is still running, which then returns false, so no open events are
        // fired.
        if (!message) return _popupManager->CancelOpenAction(Type());
        _titleText->SetText(message->Title);
        _messageText->SetText(message->Message);
        PopupUi::Open();
    }
    using PopupUi::Open;
    DESIGN(PopupUi, _titleText, _messageText, _closeButton)

private:
    Ref<Label> _titleText, _messageText;
    Ref<Button> _closeButton;
};
COMPONENT(GenericErrorPopup)

// It has no close button. The code that opens it has to close it.
class GenericLoadingPopup : public PopupUi {
    PopupType Type() const override { return PopupType::Loading; }
};
COMPONENT(GenericLoadingPopup)

class TransitionLoadingPopup : public PopupUi {
    // Adds only its type to PopupUi. CreateView() compares it with the requested one and refuses a
    // template whose popup reports another.
    PopupType Type() const override { return PopupType::TransitionLoading; }
};
COMPONENT(TransitionLoadingPopup)

class NotEnoughDiskSpacePopup : public PopupUi {
    PopupType Type() const override { return PopupType::NotEnoughDiskSpace; }
};
COMPONENT(NotEnoughDiskSpacePopup)

} // namespace
