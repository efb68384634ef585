#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Toggle.h"

namespace {

// A switch with the designer's own pictures. The template places the handle where it is while the switch is off. For
// "on", its position is mirrored.
class SwitchToggle : public Toggle {
    void Created() override {
        _handlePosition = _handle->Position();
        Toggle::Created();
    }
    void MoveKnob(float to) override {
        Toggle::MoveKnob(to);
        _handle->SetPosition({Mix(_handlePosition.X, -_handlePosition.X, to), _handlePosition.Y});
        _background->SetPicture(to > 0.5f ? _backgroundOn : _backgroundOff);
    }
    void Draw(DrawList&, const DrawContext&) override {} // its pictures draw themselves
    Ref<Object> _handle;
    Ref<Image> _background;
    const Sprite *_backgroundOn = nullptr, *_backgroundOff = nullptr;
    Vec2 _handlePosition;
    DESIGN(Toggle, _handle, _background, _backgroundOn, _backgroundOff)
};

} // namespace

COMPONENT(SwitchToggle)
