/*
 * Copies the text that the label holds at the moment of the click, then confirms it with a hint at
 * the position of this object, which must also hold the Button.
 */
#include "Domains/Data/UI/Hints.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"
#include "platform/device/IDevice.h"

namespace {

// Its button copies a text to the clipboard.
class CopyButton : public Component {
    void Created() override {
        Listen(GetObject().Get<Button>()->Clicked, [this] {
            _device->CopyText(_text->Text());
            ShowTextHint("Copied", GetObject().WorldPosition());
        });
    }
    DESIGN(Component, _text)

    Ref<Label> _text;
    Inject<IDevice> _device;
};
COMPONENT(CopyButton)

} // namespace
