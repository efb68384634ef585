#pragma once
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"

namespace engine {

// A plain colour over the object's rectangle, or a gradient from bottom to top.
class Shade : public Drawable {
public:
    Color Tint() const { return _top; }
    void SetTint(Color color) { _top = _bottom = color; }
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _top, _bottom)

private:
    Color _top, _bottom;
};

// The dark behind popups and lessons. If a window is set, the part around that object stays bright, with soft round
// edges. The window follows its object as it moves, grows and shrinks. This component doesn't stop touches.
class DarkLayer : public Drawable {
public:
    void SetWindow(Ref<Object> window) { _window = window; } // null: everything is dark
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _window, _color, _margin)

private:
    Ref<Object> _window;
    Color _color = Color::Hex(0x2B0C2E, 0.8f);
    float _margin = 10; // how much of the surroundings of the window's object isn't dark
};

} // namespace engine
