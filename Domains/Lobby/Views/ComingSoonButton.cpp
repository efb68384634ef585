#include "Domains/Data/UI/Hints.h"
#include "engine/scene/Button.h"

namespace {

// For what is not open yet: a tap says so.
class ComingSoonButton : public Component {
    void Created() override { Listen(_button->Clicked, &ComingSoonButton::OnClick); }
    void OnClick() {
        ShowTextHint("COMING\nSOON!",
                     (_overridenPosition ? *_overridenPosition : _button->GetObject()).WorldPosition());
    }
    Ref<Button> _button;
    Ref<Object> _overridenPosition; // where the hint appears; none: on the button
    DESIGN(Component, _button, _overridenPosition)
};
COMPONENT(ComingSoonButton)

} // namespace
