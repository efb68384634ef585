#include "Domains/Data/UI/Hints.h"
#include "engine/scene/Button.h"

namespace {

// A button for something that doesn't exist yet. A tap says that it is coming soon.
class ComingSoonButton : public Component {
    void Created() override { Listen(_button->Clicked, &ComingSoonButton::OnClick); }
    void OnClick() {
        ShowTextHint("COMING\nSOON!",
                     (_overriddenPosition ? *_overriddenPosition : _button->GetObject()).WorldPosition());
    }
    Ref<Button> _button;
    Ref<Object> _overriddenPosition; // where the hint appears; null: on the button
    DESIGN(Component, _button, _overriddenPosition)
};
COMPONENT(ComingSoonButton)

} // namespace
