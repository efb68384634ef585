#pragma once
#include "engine/core/Record.h"
#include "engine/core/Task.h"

namespace engine {

ENUM(Ease, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InExpo,
     OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic,
     InBounce, OutBounce, InOutBounce, Spring, Flash, Punch)
float EaseAt(Ease ease, float k); // k runs from 0 to 1

// A description of a movement, or of several on one time line. Nothing moves until an owner plays it.
class Tween {
public:
    Tween() = default; // an empty time line. Then, With and At fill it
    Tween(float seconds, std::function<void(float k, bool first)> step) : _length(seconds), _step(std::move(step)) {}

    Tween Ease(engine::Ease ease) &&;
    Tween Curve(std::function<float(float)> curve) &&;
    Tween Delay(float seconds) &&;
    Tween Repeat(int times) &&; // -1: for ever
    Tween PingPong(int times = 2) &&;
    Tween Real() &&; // lets it run on real time

    Tween Then(Tween next) &&;               // adds a tween after everything so far
    Tween With(Tween other) &&;              // adds a tween that begins together with the last one
    Tween At(float seconds, Tween other) &&; // adds a tween that begins at that second of this time line
    Tween Wait(float seconds) &&;
    Tween Call(std::function<void()> call) &&;
    Tween CallAt(float seconds, std::function<void()> call) &&;

    Tween OnDone(std::function<void()> call) &&; // calls it when the tween ends by itself or through Finish()
    float Length() const { return _times < 0 ? 1e9f : _delay + _length * float(_times); }

private:
    friend class Owner;
    friend struct Playing;
    friend void RunTweens();
    friend void BeginTweens();
    void Group();
    bool Advance(float time, bool jump = false); // returns true at the end
    void AdvanceParts(float time, int pass, bool end, bool jump);
    void Step(float time, int pass, bool end);
    void Rewind();

    float _length = 0, _delay = 0, _lastStart = 0, _at = 0;
    int _times = 1, _pass = 0;
    engine::Ease _ease = engine::Ease::Unset;
    bool _back = false, _begun = false, _over = false;
    Clock _clock = Clock::Game;
    std::function<void(float, bool)> _step;
    std::function<float(float)> _curve;
    std::function<void()> _done;
    std::vector<Tween> _parts;
};

struct Playing {
    Tween Movement;
    LifeId Owner;
    double Start = 0;
    bool Over = false, Finished = false;
    void Stop(bool finish);
};

// Returned by Play and After. Ignore it, keep it, await it, or stop the movement from anywhere, even from its own
// callbacks.
class Running {
public:
    struct Await final : Wait {
        std::shared_ptr<Playing> Awaited;
        explicit Await(std::shared_ptr<Playing> playing) : Awaited(std::move(playing)) {}
        bool Ready() override { return !Awaited || Awaited->Over; }
        void await_resume() {
            if (Awaited && !Awaited->Finished) throw Cancelled{}; // stopping the movement ends the waiting task, too
        }
    };
    Running() = default;
    explicit Running(std::shared_ptr<Playing> playing) : _playing(std::move(playing)) {}
    bool Active() const { return _playing && !_playing->Over; }
    void Stop() { // leaves everything as it is, without OnDone
        if (_playing) _playing->Stop(false);
    }
    void Finish() { // jumps to the end, with OnDone
        if (_playing) _playing->Stop(true);
    }
    Await operator co_await() const { return Await(_playing); }
    bool operator==(const Running&) const = default;

private:
    std::shared_ptr<Playing> _playing;
};

Tween Animate(float from, float to, float seconds, std::function<void(float)> step);

void RunTweens();   // once a frame
void BeginTweens(); // shows tweens that were started since RunTweens at their first position

} // namespace engine
