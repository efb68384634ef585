#pragma once
// Tweens that move objects. The newest one on a property writes it; an older one only counts its time to its end and
// still completes. A punch or shake always comes back to where the object rested, however many follow each other.
#include "engine/scene/Object.h"

namespace engine {

// An object, or the object of a component.
struct Target : Ref<Object> {
    Target(Ref<Object> object) : Ref<Object>(object) {}
    Target(Object* object) : Ref<Object>(object) {}
    Target(Component* component) : Ref<Object>(&component->GetObject()) {}
    template <class T>
        requires requires(T& t) { t.GetObject(); }
    Target(Ref<T> component) : Ref<Object>(component ? Ref<Object>(&component->GetObject()) : Ref<Object>()) {}
};

Tween MoveTo(Target what, Vec2 to, float seconds); // from where it is when the tween begins
Tween MoveToX(Target what, float to, float seconds);
Tween MoveToY(Target what, float to, float seconds);
Tween MoveToWorld(Target what, Vec2 world, float seconds);
// A smooth curve at even speed; turning, it looks where it goes.
Tween MoveAlong(Target what, std::vector<Vec2> points, float seconds, bool turning = false);
Tween ScaleTo(Target what, float to, float seconds);
Tween ScaleTo(Target what, Vec2 to, float seconds);
Tween TurnTo(Target what, float degrees, float seconds);
Tween FadeTo(Target what, float alpha, float seconds);
Tween WidthTo(Target what, float width, float seconds);
Tween HeightTo(Target what, float height, float seconds);

Tween PunchScale(Target what, Vec2 amount, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(Target what, float amount, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchPosition(Target what, Vec2 amount, float seconds, int vibrato = 10, float elasticity = 1);
Tween ShakeRotation(Target what, float degrees, float seconds, int vibrato = 10);

// A property against how the object rests: scale, alpha and size are parts of that, the others are added. `at` gets the
// value at the beginning and how far the movement is.
Tween FromRest(Target what, Property property, float seconds, std::function<float(float now, float k)> at);

// A value that belongs to a component, written with the same rule: the newest tween wins.
Tween Moves(Target what, Property property, float seconds, std::function<void(float k, bool first)> step);

template <class T> Tween ColorTo(Ref<T> widget, Color to, float seconds) {
    return Moves(widget, Property::Color, seconds, [widget, to, from = Color()](float k, bool first) mutable {
        if (first) from = widget->Tint();
        widget->SetTint(Mix(from, to, k));
    });
}
template <class T> Tween FillTo(Ref<T> widget, float to, float seconds) {
    return Moves(widget, Property::Fill, seconds, [widget, to, from = 0.f](float k, bool first) mutable {
        if (first) from = widget->Fill();
        widget->SetFill(Mix(from, to, k));
    });
}

float Value(const Object& object, Property property); // of the object itself, so not Color and Fill
void SetValue(Object& object, Property property, float value);

} // namespace engine
