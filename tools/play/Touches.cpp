// Commands that move the player's finger.
#include "engine/scene/Canvas.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Widgets/TextField.h"
#include "tools/play/Commands.h"

static constexpr float tapSeconds = 0.05f;

static PlayStep Hold(Vec2 at, float duration) {
    Pointer::Move(at);
    Pointer::Press(at);
    return [duration](float seconds) {
        if (seconds < duration) return false;
        Pointer::Release();
        return true;
    };
}

static PlayStep Drag(Vec2 from, Vec2 to, float duration) {
    Pointer::Move(from);
    Pointer::Press(from);
    return [=](float seconds) {
        Pointer::Move(Mix(from, to, std::min(1.f, seconds / std::max(duration, 0.001f))));
        if (seconds < duration) return false;
        Pointer::Release();
        return true;
    };
}

static PlayCommand tap("tap", "WHERE", [](PlayCall& call) { return Hold(call.Where(), tapSeconds); });

static PlayCommand press("press", "WHERE", [](PlayCall& call) -> PlayStep {
    Vec2 at = call.Where();
    Pointer::Move(at);
    Pointer::Press(at);
    return {};
});

static PlayCommand moveTo("move", "WHERE", [](PlayCall& call) -> PlayStep {
    Pointer::Move(call.Where(false));
    return {};
});

static PlayCommand release("release", "", [](PlayCall&) -> PlayStep {
    Pointer::Release();
    return {};
});

static PlayCommand drag("drag", "WHERE WHERE [seconds]", [](PlayCall& call) {
    Vec2 from = call.Where(), to = call.Where(false);
    return Drag(from, to, call.Number(0.3f));
});

namespace {

// Makes random touches. Half of them hit something that reacts to touches, the others any point of the screen.
class Monkey {
public:
    Monkey(float duration, uint32_t seed) : _duration(duration), _random(seed) {}

    bool operator()(float seconds) {
        if (_act && !_act(seconds - _since)) return false;
        _act = nullptr;
        if (seconds >= _duration) return true;
        _since = seconds;
        int dice = _random.Next(10);
        if (dice < 6) _act = Hold(Somewhere(), tapSeconds);
        else if (dice < 9) _act = Drag(Somewhere(), Somewhere(), _random.Range(0.05f, 0.6f));
        else _act = Hold(Somewhere(), _random.Range(0.3f, 1));
        return false;
    }

private:
    Vec2 Somewhere() {
        std::vector<Vec2> answering;
        Rect screen = Screen::Shown().Shown();
        for (auto& seen : Stage::Seen())
            if (seen.Touches && screen.Contains(seen.Area.Centre())) answering.push_back(seen.Area.Centre());
        if (!answering.empty() && _random.Next(2)) return answering[size_t(_random.Next(int(answering.size())))];
        return {_random.Range(screen.X, screen.X + screen.W), _random.Range(screen.Y, screen.Y + screen.H)};
    }

    float _duration, _since = 0;
    Random _random;
    PlayStep _act;
};

} // namespace

static PlayCommand typeIt("type", "TEXT: writes into the text field that was tapped last",
                          [](PlayCall& call) -> PlayStep {
                              TextField::Type(call.Rest());
                              return {};
                          });

static PlayCommand monkey("monkey", "SECONDS [SEED]: random taps, drags and holds", [](PlayCall& call) -> PlayStep {
    float seconds = call.Number();
    return Monkey(seconds, uint32_t(int64_t(call.Number(1))));
});
