#pragma once
#include "tools/play/Commands.h"

// Which skill goes first if several could act.
ENUM(MachineTurn, Check, Lesson, Popup, Habit, Serve, Gifts, Use, Merge, Collect, Tap, Room, Leave, Patience, Despair)

// The machine's finger. A skill calls one of these functions and returns true. It is asked again after the touch.
class MachineHand {
public:
    explicit MachineHand(const PlayCall& call) : _program(call.Program), _time(call.Time) {}
    bool TapOn(const std::string& name); // false if the object can't be seen or is covered
    void Tap(Vec2 at) { Drag(at, at, 0.05f); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.1f);
    void Wait(float seconds) {
        _act = [seconds](float since) { return since >= seconds; };
    }
    void PutAway(float seconds); // leaves the game in the background for that time
    void Think(float seconds);   // this time passes at once, without frames
    bool GoOn(float since);      // returns true if the touch is over
    int Touches() const { return _touches; }

private:
    ::Program& _program;
    PlayTime& _time;
    PlayStep _act;
    int _touches = 0;
    double _touched = 0; // the second of real time at which the last touch began
};

// Something that the machine can do. Each feature adds its own in Domains/<Feature>/Play/*.cpp, as static objects:
//     static MachineSkill collect(MachineTurn::Popup, [](MachineHand& hand) { return hand.TapOn("collectButton"); });
// A skill may look at anything in the game, but only changes it through the hand.
struct MachineSkill {
    using Act = std::function<bool(MachineHand&)>; // returns false if it has nothing to do now
    MachineSkill(MachineTurn turn, Act act);
};

// Plays until `isDone` returns true. Whenever the hand is free, the first skill that has something to do acts.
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
