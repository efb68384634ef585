#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// Closes by itself when the network is back. Players can also close it and play on without a network.
class NoNetworkPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::NetworkError; }
    void Created() override { Listen(_retryButton->Clicked, &NoNetworkPopup::Retry); }
    void Open(PopupDataPtr data) override {
        auto message = std::dynamic_pointer_cast<GenericPopupData>(data);
        if (!message) return _popupManager->CancelOpenAction(Type());
        if (message->MainAction) _onRetry = message->MainAction;
        _messageText->SetText(message->Message);
        _delayCall.Finish();
        PopupUi::Open();
    }
    using PopupUi::Open;
    DESIGN(PopupUi, _retryButton, _messageText, _retryTimeout)

private:
    void Retry() {
        if (_onRetry) _onRetry();
        _retryButton->SetInteractable(false);
        _delayCall = After(RealSeconds(_retryTimeout), [this] { _retryButton->SetInteractable(true); });
    }
    Ref<Button> _retryButton;
    Ref<Label> _messageText;
    float _retryTimeout = 4; // seconds
    std::function<void()> _onRetry;
    Running _delayCall;
};
COMPONENT(NoNetworkPopup)

} // namespace
