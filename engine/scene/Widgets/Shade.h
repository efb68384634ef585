#pragma once
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"

namespace engine {

// A plain colour over the object's rectangle, or a gradient from its foot to its top.
class Shade : public Drawable {
public:
    Color Tint() const { return _top; }
    void SetTint(Color color) { _top = _bottom = color; }
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _top, _bottom)

private:
    Color _top, _bottom;
};

// The dark behind popups and lessons. With a window, an object anywhere, that part stays bright with soft round edges;
// it follows the object as it moves, grows and shrinks. Touches are the business of others.
class DarkLayer : public Drawable {
public:
    void SetWindow(Ref<Object> window) { _window = window; } // none: all is dark
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _window, _color, _margin)

private:
    Ref<Object> _window;
    Color _color = Color::Hex(0x2B0C2E, 0.8f);
    float _margin = 10; // around the window's object
};

} // namespace engine
