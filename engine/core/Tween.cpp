#include "engine/core/Tween.h"
#include "engine/core/Math.h"
#include <algorithm>
#include <cmath>

namespace engine {

static constexpr float forEver = 1e9f;

static float Bounce(float k) {
    constexpr float height = 7.5625f, width = 2.75f;
    if (k < 1 / width) return height * k * k;
    float middle = k < 2 / width ? 1.5f : k < 2.5f / width ? 2.25f : 2.625f;
    float floor = k < 2 / width ? 0.75f : k < 2.5f / width ? 0.9375f : 0.984375f;
    k -= middle / width;
    return height * k * k + floor;
}

static float EaseIn(int family, float k) { // families are numbered in the order of the enumeration
    switch (family) {
    case 0: return 1 - std::cos(k * Pi / 2);
    case 1: return k * k;
    case 2: return k * k * k;
    case 3: return k <= 0 ? 0 : std::exp2(10 * k - 10);
    case 4: return 1 - std::sqrt(std::max(0.f, 1 - k * k));
    case 5: return k * k * (2.3f * k - 1.3f); // first moves back a little
    case 6: return k <= 0 || k >= 1 ? k : -std::exp2(10 * k - 10) * std::sin((k * 10 - 10.75f) * 2 * Pi / 3);
    default: return 1 - Bounce(1 - k);
    }
}

float EaseAt(Ease ease, float k) {
    if (ease == Ease::Unset || ease == Ease::Linear) return k;
    if (ease == Ease::Punch) return std::sin(k * Pi);
    if (ease == Ease::Flash) return 1 - std::abs(std::cos(k * 2.5f * Pi)); // lights up three times and stays
    if (ease == Ease::Spring) return 1 - std::exp(-6 * k) * std::cos(k * 4 * Pi) * (1 - k);
    int index = int(ease) - int(Ease::InSine), family = index / 3;
    switch (index % 3) {
    case 0: return EaseIn(family, k);
    case 1: return 1 - EaseIn(family, 1 - k);
    default: return k < 0.5f ? EaseIn(family, 2 * k) / 2 : 1 - EaseIn(family, 2 - 2 * k) / 2;
    }
}

Tween Tween::Ease(engine::Ease ease) && {
    _ease = ease;
    return std::move(*this);
}
Tween Tween::Curve(std::function<float(float)> curve) && {
    _curve = std::move(curve);
    return std::move(*this);
}
Tween Tween::Delay(float seconds) && {
    _delay = seconds;
    return std::move(*this);
}
Tween Tween::Repeat(int times) && {
    _times = times;
    return std::move(*this);
}
Tween Tween::PingPong(int times) && {
    _times = times;
    _back = true;
    return std::move(*this);
}
Tween Tween::Real() && {
    _clock = Clock::Real;
    return std::move(*this);
}
Tween Tween::Then(Tween next) && { return std::move(*this).At(_length, std::move(next)); }
Tween Tween::With(Tween other) && { return std::move(*this).At(_lastStart, std::move(other)); }
Tween Tween::Wait(float seconds) && {
    Group();
    _length += seconds;
    return std::move(*this);
}
Tween Tween::Call(std::function<void()> call) && { return std::move(*this).CallAt(_length, std::move(call)); }
Tween Tween::OnDone(std::function<void()> call) && {
    _done = std::move(call);
    return std::move(*this);
}
Tween Tween::At(float seconds, Tween other) && {
    Group();
    _lastStart = seconds;
    _length = std::max(_length, seconds + other.Length());
    other._at = seconds;
    _parts.push_back(std::move(other));
    return std::move(*this);
}
Tween Tween::CallAt(float seconds, std::function<void()> call) && {
    Tween moment;
    moment._done = std::move(call);
    return std::move(*this).At(seconds, std::move(moment));
}

void Tween::Group() { // a single movement becomes the first part of a time line
    if (!_step) return;
    Tween first = std::move(*this);
    *this = Tween();
    _clock = first._clock;
    _length = first.Length();
    _parts.push_back(std::move(first));
}

void Tween::Rewind() {
    _pass = 0;
    _over = false;
    for (auto& p : _parts) p.Rewind();
}

bool Tween::Advance(float time, bool jump) {
    if (_over) return true;
    time -= _delay;
    if (time < 0) return false;
    int pass = _length > 0 ? int(std::min(time / _length, forEver)) : 0;
    bool end = _length <= 0 || (_times > 0 && pass >= _times);
    if (end) pass = std::max(_times, 1) - 1;
    if (!_parts.empty()) AdvanceParts(time, pass, end, jump);
    else if (_step) Step(time, pass, end);
    if (!end) return false;
    _over = true;
    if (_done) _done();
    return true;
}

void Tween::AdvanceParts(float time, int pass, bool end, bool jump) {
    // After a long absence, an endless movement skips the passes that it missed.
    if (_times < 0) _pass = std::max(_pass, pass - 1);
    for (; _pass < pass; ++_pass)
        for (auto& p : _parts) {
            p.Advance(forEver, true);
            p.Rewind();
        }
    float local = end ? _length : time - float(pass) * _length;
    float slack = end ? 1e-4f : 0; // rounding may leave the sum just short of the last part's end
    for (size_t i = 0; i < _parts.size(); ++i) {
        auto& p = _parts[i];
        if (local >= p._at) p.Advance(jump ? forEver : local - p._at + slack, jump);
    }
}

void Tween::Step(float time, int pass, bool end) {
    float k = end ? 1 : (time - float(pass) * _length) / _length;
    if (_back && pass % 2) k = 1 - k;
    bool first = !std::exchange(_begun, true);
    _step(_curve ? _curve(k) : EaseAt(_ease, k), first);
}

static std::vector<std::shared_ptr<Playing>> playing, started; // started: since the last RunTweens

void Playing::Stop(bool finish) {
    if (Over) return;
    Over = true;
    Finished = finish;
    if (!finish || !IsAlive(Owner)) return;
    Guarded("tween", [&] { Movement.Advance(Movement._times < 0 ? Movement._length : forEver, true); });
}

Running Owner::Play(Tween tween) {
    auto made = std::make_shared<Playing>();
    made->Movement = std::move(tween);
    made->Owner = _life;
    made->Start = Clocks::Now(made->Movement._clock);
    started.push_back(made);
    return Running(made);
}

Running Owner::After(Time delay, std::function<void()> call) {
    auto wait = Tween().OnDone(std::move(call)).Delay(delay.Seconds);
    return Play(delay.On == Clock::Real ? std::move(wait).Real() : std::move(wait));
}

void Owner::StopTweens() {
    for (auto* list : {&playing, &started})
        for (auto& p : *list)
            if (p->Owner == _life) p->Stop(false);
}

void RunTweens() {
    std::ranges::move(started, std::back_inserter(playing));
    started.clear();
    for (size_t i = 0; i < playing.size(); ++i) {
        if (i + FetchAhead < playing.size()) Fetch(playing[i + FetchAhead].get(), sizeof(Playing));
        auto& p = playing[i];
        if (p->Over) continue;
        if (!IsAlive(p->Owner)) {
            p->Over = true;
            continue;
        }
        bool failed = true; // a movement that fails is reported once and ends
        Guarded("tween", [&] {
            auto& tween = p->Movement;
            bool end = tween.Advance(float(Clocks::Now(tween._clock) - p->Start));
            if (end && !p->Over) p->Over = p->Finished = true;
            failed = false;
        });
        if (failed) p->Over = true;
    }
    std::erase_if(playing, [](auto& p) { return p->Over; });
}

void BeginTweens() {
    for (size_t i = 0, count = started.size(); i < count; ++i) {
        auto keep = started[i];
        if (keep->Over || !IsAlive(keep->Owner)) continue;
        if (keep->Movement._length > 0) Guarded("tween", [&] { keep->Movement.Advance(0); });
    }
}

Tween Animate(float from, float to, float seconds, std::function<void(float)> step) {
    return Tween(seconds, [=, step = std::move(step)](float k, bool) { step(Mix(from, to, k)); });
}

} // namespace engine
