#pragma once
#include "engine/core/Random.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Looks.h"

namespace engine {

// Sparks, confetti, smoke: many small pictures that fly and fade. Each effect is a template in templates/particles, so
// that any other template can use it. Pairs of numbers are the least and the most.
class Particles : public Drawable {
public:
    void Emit();  // starts with a burst
    void Stop();  // no new particles. Those in the air fly on
    void Clear(); // removes all particles at once
    bool Playing() const { return _emitting || !_all.empty(); }
    void SetCount(int count) { _count = count; }
    void SetSpeed(Vec2 speed) { _speed = speed; }

    void Enabled() override;
    void Disabled() override { Clear(); }
    void Update(float seconds) override;
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _pictures, _colors, _count, _rate, _duration, _life, _speed, _direction, _spread, _gravity, _drag,
           _size, _grow, _spin, _flutter, _fadeIn, _fadeOut, _glow, _ring, _area, _stay, _autoplay, &Particles::Emit,
           &Particles::Stop, &Particles::Clear, &Particles::SetCount)

private:
    struct Particle {
        Vec2 At, Speed;
        float Age, Life, Size, Turn, Spin, Phase;
        Color Tint;
        const Sprite* Picture;
    };
    void Add(float place = 0); // its place within the burst, from -0.5 to 0.5
    void Fly(float seconds);
    float Pick(Vec2 range) { return _random.Range(range.X, range.Y); }

    std::vector<const Sprite*> _pictures;
    std::vector<Color> _colors;
    int _count = 0;                       // how many begin at once
    float _rate = 0;                      // how many more begin each second
    float _duration = 0;                  // for how many seconds more of them begin; 0: until Stop
    Vec2 _life{1, 1};                     // seconds
    Vec2 _speed{100, 200};                // units a second
    float _direction = 90, _spread = 360; // degrees; 90 is up
    float _gravity = 0, _drag = 0;        // units a second, each second; the part of the speed that is lost in a second
    Vec2 _size{1, 1};                     // scale of the picture
    float _grow = 1;                      // factor of the scale at the end of its life
    Vec2 _spin;                           // degrees a second
    bool _flutter = false;                // true: they turn over like paper
    float _fadeIn = 0, _fadeOut = 0.4f;   // parts of the life
    float _glow = 0;
    float _ring = 0;       // radius of the circle on which they begin. It spreads a burst evenly
    bool _area = false;    // true: they begin anywhere in the object's rectangle, not in its middle
    bool _stay = false;    // true: they stay behind when the object moves
    bool _autoplay = true; // true: they begin each time the object becomes active

    std::vector<Particle> _all;
    Random _random;
    bool _emitting = false;
    float _time = 0, _owed = 0;
};

} // namespace engine
