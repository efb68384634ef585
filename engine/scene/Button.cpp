#include "engine/scene/Button.h"
#include "engine/scene/Deliberate.h"
#include "engine/scene/Motions.h"

namespace engine {

Event<Ref<Button>> Button::AnyClicked;

void Button::Click() {
    if (!_interactable) return;
    Clicked();
    _onClick();
    AnyClicked(this);
}

void Button::SetInteractable(bool on) {
    if (std::exchange(_interactable, on) == on) return;
    if (!on && _pressed) Hold(false);
    Changed();
}

void Button::Pressed(const Touch&) {
    if (_interactable) Hold(true);
}
void Button::Released(const Touch&) { Hold(false); }
void Button::Cancelled() { Hold(false); }

void Button::Hold(bool pressed) {
    if (std::exchange(_pressed, pressed) == pressed) return;
    Play(Motion(pressed ? "buttonDown" : "buttonUp", this).Real());
    Changed();
}

COMPONENT(Button)
COMPONENT(TouchBlocker)
COMPONENT(Deliberate)

} // namespace engine
