/*
 * Two controls that keep a value and draw it with a knob. In the toggle, _on changes at once while
 * _knob slides after it, and Draw goes by _knob. In the slider, touches go through Follow to
 * SetValue, which rounds to steps and keeps the range, and Follow then fires Moved if the value is
 * a new one.
 */
#include "engine/scene/Widgets/Toggle.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Widgets/Looks.h"

namespace engine {

void Toggle::SetOn(bool on) {
    _on = on;
    // A slide that is still running would move the knob away again.
    _slide.Stop();
    MoveKnob(on ? 1 : 0);
}

void Toggle::Tapped() {
    if (!_interactable) return;
    _on = !_on;
    _slide.Stop();
    // Begins at the present _knob, so a tap in the middle of a slide turns it round without a
    // jump.
    _slide = Play(Animate(_knob, _on ? 1 : 0, 0.18f, [this](float at) { MoveKnob(at); }).Ease(Ease::OutSine).Real());
    Switched(_on);
    _onSwitch();
}

static void DrawSprite(DrawList& list, const DrawContext& context, const char* name, Rect area, const Paint& paint) {
    if (auto* sprite = FindPicture(name)) list.Panel(context.Matrix, area, *sprite, paint);
}

void Toggle::Draw(DrawList& list, const DrawContext& context) {
    const Rect& area = context.Area;
    Paint paint{.Tint = Color{}.Faded(context.Alpha), .Grey = _interactable ? 0.f : 1.f};
    if (_knob < 1) DrawSprite(list, context, "toggle-off", area, paint);
    if (_knob > 0) {
        Paint on = paint;
        on.Tint = on.Tint.Faded(_knob);
        DrawSprite(list, context, "toggle-on", area, on);
    }
    float size = area.H * 0.75f, edge = (area.H - size) / 2;
    // In an area of 100 by 40, the knob is 30 wide and its left edge goes from 5 to 65.
    float x = Mix(area.X + edge, area.X + area.W - edge - size, _knob);
    DrawSprite(list, context, "toggle-knob", {x, area.Y + edge, size, size}, paint);
}

void Slider::SetValue(float value) {
    if (_step > 0) value = _from + std::round((value - _from) / _step) * _step;
    // Comes after the rounding, which can leave the range: from 0 to 10 in steps of 4, 10 becomes
    // 12. _from may be the greater end.
    _value = std::clamp(value, std::min(_from, _to), std::max(_from, _to));
}

void Slider::Follow(const Touch& touch) {
    Rect area = GetObject().Area();
    float run = area.W - area.H; // how far the middle of the knob can go
    // The knob's middle stays half a height away from both ends. At 200 by 40, the run is 160 and
    // a touch at 100 gives 0.5.
    float part = run > 0 ? (GetObject().ToLocal(touch.Position).X - area.X - area.H / 2) / run : 0;
    float before = _value;
    SetValue(_from + (_to - _from) * std::clamp(part, 0.f, 1.f));
    // Compared after the rounding, so a movement within one step fires nothing.
    if (_value != before) Moved(_value);
}

void Slider::Draw(DrawList& list, const DrawContext& context) {
    const Rect& area = context.Area;
    Paint paint{.Tint = Color{}.Faded(context.Alpha)};
    float part = _to != _from ? (_value - _from) / (_to - _from) : 0;
    float high = area.H * 0.42f, middle = area.X + area.H / 2 + (area.W - area.H) * part;
    Rect bar{area.X, area.Y + (area.H - high) / 2, area.W, high};
    if (auto* track = FindSized("bar", high)) list.Panel(context.Matrix, bar, *track, paint);
    bar.W = middle - area.X;
    if (auto* fill = FindSized("bar", high, "-" + _color)) list.Panel(context.Matrix, bar, *fill, paint);
    DrawSprite(list, context, "slider-knob", {middle - area.H / 2, area.Y, area.H, area.H}, paint);
}

COMPONENT(Toggle)
COMPONENT(Slider)

} // namespace engine
