#include "Domains/Data/Popups/IPopupManager.h"

namespace {

// Calls what a template lists when certain popups open or close.
class PopupTransitionListener : public Component {
public:
    void Created() override { Listen(_popupManager->OnPopupEvent, &PopupTransitionListener::React); }
    DESIGN(Component, _handlers)

private:
    struct Handler {
        PopupType Popup{};
        bool IsOpen = true;
        Calls Action;
        FIELDS(Popup, IsOpen, Action)
    };
    void React(PopupType popup, bool isOpen) {
        if (!GetObject().ActiveInTree()) return;
        for (auto& handler : _handlers)
            if (handler.Popup == popup && handler.IsOpen == isOpen) handler.Action();
    }
    std::vector<Handler> _handlers;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(PopupTransitionListener)

} // namespace
