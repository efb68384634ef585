#pragma once
#include "tools/play/Commands.h"

// Who comes first when several skills could act.
ENUM(MachineTurn, Lesson, Popup, Habit, Serve, Gifts, Use, Merge, Collect, Tap, Room, Leave, Patience, Despair)

// The machine's finger. A skill calls one of these and returns true; it is asked again when the touch is over.
class MachineHand {
public:
    explicit MachineHand(const PlayCall& call) : _program(call.Program), _time(call.Time) {}
    bool TapOn(const std::string& name); // false: it cannot be seen, or something covers it
    void Tap(Vec2 at) { Drag(at, at, 0.05f); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.1f);
    void Wait(float seconds) {
        _act = [seconds](float since) { return since >= seconds; };
    }
    void PutAway(float seconds); // the whole phone
    void Think(float seconds);   // they pass at once, in a picture that stands still
    bool GoOn(float since);      // true: nothing is left to do
    int Touches() const { return _touches; }

private:
    ::Program& _program;
    PlayTime& _time;
    PlayStep _act;
    int _touches = 0;
};

// What the machine can do. Each feature teaches its own things in Domains/<Feature>/Play/*.cpp, as static objects:
//     static MachineSkill collect(MachineTurn::Popup, [](MachineHand& hand) { return hand.TapOn("collectButton"); });
// A skill looks at the game as closely as it likes, but changes it through the hand alone.
struct MachineSkill {
    using Act = std::function<bool(MachineHand&)>; // false: there is nothing to do for it now
    MachineSkill(MachineTurn turn, Act act);
};

// Plays until `isDone`. Whenever the hand is free the first skill that has something to do acts.
class Machine {
public:
    Machine(const PlayCall& call, float pause, std::function<bool()> isDone)
        : _hand(call), _pause(pause), _isDone(std::move(isDone)) {}
    bool operator()(float seconds);
    int Touches() const { return _hand.Touches(); }

private:
    MachineHand _hand;
    float _pause, _since = 0, _lastAct = 0; // seconds
    bool _busy = false;
    std::function<bool()> _isDone;
};
