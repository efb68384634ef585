/*
 * Closes the popup at a touch or after its delay, then destroys its view once _closeTime has
 * passed.
 */
#include "Domains/Popups/Views/PassingPopup.h"
#include "engine/scene/Pointer.h"

void PassingPopup::Created() {
    Listen(Pointer::OnPress, [this](Vec2) {
        if (PopupActive() && (_endsWithAnyTouch || Pointer::OverInterface())) Close();
    });
}

void PassingPopup::CloseLater() {
    _staying = After(RealSeconds(_autoCloseDelay), [this] { Close(); });
}

void PassingPopup::Close() {
    if (!PopupActive()) return;
    _staying.Stop(); // it was meant for the last message
    PopupUi::Close();
    After(RealSeconds(_closeTime), [this] {
        // If it was opened again meanwhile, the view is still needed.
        if (!PopupActive()) _popupManager->DestroyPopup(Type());
    });
}
