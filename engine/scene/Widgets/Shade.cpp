/*
 * Fills rectangles with colour: a gradient, or a dark layer that may have a bright window.
 * DarkLayer::Draw asks WindowIn for the opening in the layer's own units each time it draws, and
 * paints around it.
 */
#include "engine/scene/Widgets/Shade.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Pictures.h"

namespace engine {

void Shade::Draw(DrawList& list, const DrawContext& context) {
    list.Solid(context.Matrix, context.Area, _bottom.Faded(context.Alpha), _top.Faded(context.Alpha));
}

// The window's rectangle in the layer's units, cut at the layer's edges.
static Rect WindowIn(const DrawContext& context, const Object& window, float margin) {
    Rect world = window.WorldArea(), all = context.Area;
    Affine back = context.Matrix.Inverse();
    Vec2 low = back({world.X, world.Y}), high = back({world.X + world.W, world.Y + world.H});
    // The far edges are clamped from the near ones, so no size gets negative. In a layer from 0 to
    // 100, an object from 120 to 140 gives an opening from 100 to 100, which has no width.
    float left = std::clamp(low.X - margin, all.X, all.X + all.W);
    float bottom = std::clamp(low.Y - margin, all.Y, all.Y + all.H);
    float right = std::clamp(high.X + margin, left, all.X + all.W);
    float top = std::clamp(high.Y + margin, bottom, all.Y + all.H);
    return {left, bottom, right - left, top - bottom};
}

void DarkLayer::Draw(DrawList& list, const DrawContext& context) {
    Color dark = _color.Faded(context.Alpha);
    const Rect& all = context.Area;
    const Sprite* hole = _window ? FindPicture("hole") : nullptr;
    Rect open = hole ? WindowIn(context, *_window, _margin) : Rect{};
    // This is also the way out if no window is set or the picture is missing.
    if (open.W <= 0 || open.H <= 0) return list.Solid(context.Matrix, all, dark);
    float right = open.X + open.W, top = open.Y + open.H;
    // Above, below, left and right. The strips mustn't overlap, because a see-through dark would
    // be deeper where two of them meet.
    list.Solid(context.Matrix, {all.X, top, all.W, all.Y + all.H - top}, dark);
    list.Solid(context.Matrix, {all.X, all.Y, all.W, open.Y - all.Y}, dark);
    list.Solid(context.Matrix, {all.X, open.Y, open.X - all.X, open.H}, dark);
    list.Solid(context.Matrix, {right, open.Y, all.X + all.W - right, open.H}, dark);
    list.Panel(context.Matrix, open, *hole, {.Tint = dark});
}

COMPONENT(Shade)
COMPONENT(DarkLayer)

} // namespace engine
