#pragma once
// Tweens that move objects. Only the newest tween on a property writes it. An older one still runs to its end and
// completes. After a punch or shake, the object always returns to where it rested, even if many follow each other.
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

Tween MoveTo(Target what, Vec2 to, float seconds); // begins wherever the object is at that moment
Tween MoveToX(Target what, float to, float seconds);
Tween MoveToY(Target what, float to, float seconds);
Tween MoveToWorld(Target what, Vec2 world, float seconds);
// Moves along a smooth curve at constant speed. With `turning`, the object faces the way it goes.
Tween MoveAlong(Target what, std::vector<Vec2> points, float seconds, bool turning = false);
Tween ScaleTo(Target what, float to, float seconds);
Tween ScaleTo(Target what, Vec2 to, float seconds);
Tween TurnTo(Target what, float degrees, float seconds);
Tween FadeTo(Target what, float alpha, float seconds);
Tween HeightTo(Target what, float height, float seconds);

Tween PunchScale(Target what, Vec2 amount, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(Target what, float amount, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchPosition(Target what, Vec2 amount, float seconds, int vibrato = 10, float elasticity = 1);
Tween ShakeRotation(Target what, float degrees, float seconds, int vibrato = 10);

// Moves a property relative to its value at rest. `at` returns a factor of that value for scale, alpha and size, and a
// difference for the others. It gets the factor or difference at the beginning, and how far the tween is, from 0 to 1.
Tween FromRest(Target what, Property property, float seconds, std::function<float(float now, float k)> at);

// For a value that belongs to a component. Here, too, only the newest tween writes it.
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

// For all properties except Color and Fill, which belong to components.
float Value(const Object& object, Property property);
void SetValue(Object& object, Property property, float value);

} // namespace engine
