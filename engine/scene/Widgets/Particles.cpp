/*
 * Runs and draws small flying pictures. Emit adds a burst and lets Update add more at a steady
 * rate; Update also moves them and removes the old ones, and Draw works out fade and size from
 * their age. If _stay is set, Add stores them in world units, otherwise in the object's own, and
 * Fly and Draw must treat them the same way.
 */
#include "engine/scene/Widgets/Particles.h"
#include "engine/draw/DrawList.h"

namespace engine {

void Particles::Enabled() {
    if (_autoplay) Emit();
}

void Particles::Emit() {
    _emitting = _rate > 0;
    _time = _owed = 0;
    // Spreads the burst evenly: a _count of 4 gives -0.375, -0.125, 0.125 and 0.375.
    for (int i = 0; i < _count; i++) Add((float(i) + 0.5f) / float(_count) - 0.5f);
}
void Particles::Stop() { _emitting = false; }
void Particles::Clear() {
    _all.clear();
    _emitting = false;
}

void Particles::Add(float place) {
    if (_pictures.empty()) return;
    Rect area = GetObject().Area();
    Vec2 at = area.Centre();
    if (_area) at = {Pick({area.X, area.X + area.W}), Pick({area.Y, area.Y + area.H})};
    float aside = _ring > 0 ? place : Pick({-0.5f, 0.5f});
    float angle = (_direction + _spread * aside) * Radians;
    Vec2 away{std::cos(angle), std::sin(angle)}, speed = away * Pick(_speed);
    at = at + away * _ring;
    float size = Pick(_size);
    if (_stay) {
        Affine world = GetObject().Matrix();
        // The matrix also shifts what it converts. A speed is a difference, so the converted
        // origin is taken off again.
        Vec2 origin = world({});
        at = world(at), speed = world(speed) - origin, size *= world.Scale();
    }
    auto any = [&](const auto& list) { return list[size_t(_random.Next(int(list.size())))]; };
    Color tint = _colors.empty() ? Color{} : any(_colors);
    float turn = _spin == Vec2{} ? 0 : Pick({0, 360});
    _all.push_back({at, speed, 0, Pick(_life), size, turn, Pick(_spin), Pick({0, 6}), tint, any(_pictures)});
}

void Particles::Fly(float seconds) {
    // The power makes the loss independent of the frame rate: with a _drag of 0.5, two steps of
    // half a second leave half the speed, as one whole second does.
    float kept = std::pow(1 - std::clamp(_drag, 0.f, 0.99f), seconds);
    float fall = _gravity * (_stay ? GetObject().Matrix().Scale() : 1) * seconds;
    for (Particle& p : _all) {
        p.Age += seconds;
        p.Speed = p.Speed * kept;
        p.Speed.Y -= fall;
        p.At = p.At + p.Speed * seconds;
        p.Turn += p.Spin * seconds;
    }
}

void Particles::Update(float seconds) {
    if (!_all.empty()) Fly(seconds);
    std::erase_if(_all, [](const Particle& p) { return p.Age >= p.Life; });
    if (!_emitting) return;
    _time += seconds;
    // The fraction is carried over: at a _rate of 20 and 60 frames a second, one begins about
    // every third frame.
    for (_owed += _rate * seconds; _owed >= 1; _owed--) Add();
    if (_duration > 0 && _time >= _duration) _emitting = false;
}

void Particles::Draw(DrawList& list, const DrawContext& context) {
    for (const Particle& p : _all) {
        if (!p.Picture) continue;
        float part = p.Age / p.Life, alpha = context.Alpha;
        if (part < _fadeIn) alpha *= part / _fadeIn;
        // Update removes particles before part gets to 1, so a _fadeOut of 0 divides nothing. With
        // 0.4, a part of 0.8 gives half the alpha.
        if (part > 1 - _fadeOut) alpha *= (1 - part) / _fadeOut;
        float size = p.Size * Mix(1, _grow, part);
        Vec2 scale{size, _flutter ? size * std::cos(p.Age * 6 + p.Phase) : size};
        Affine place = Affine::Place(p.At, p.Turn, scale);
        if (!_stay) place = context.Matrix * place;
        const Sprite& s = *p.Picture;
        list.Image(place, {-s.W / 2, -s.H / 2, s.W, s.H}, s, {.Tint = p.Tint.Faded(alpha), .Glow = _glow});
    }
}

COMPONENT(Particles)

} // namespace engine
