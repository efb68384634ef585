#include "tools/play/Machine.h"
#include "app/Program.h"
#include "engine/scene/Deliberate.h"
#include "engine/scene/Pointer.h"
#include "tools/play/PlayTime.h"
#include "tools/play/Seen.h"

static std::multimap<MachineTurn, MachineSkill::Act>& Skills() {
    static std::multimap<MachineTurn, MachineSkill::Act> skills;
    return skills;
}
MachineSkill::MachineSkill(MachineTurn turn, Act act) { Skills().emplace(turn, std::move(act)); }

// ---- the hand

bool MachineHand::TapOn(const std::string& name) {
    auto seen = FindSeen(name);
    if (!seen || !IsReachable(*seen)) return false;
    static constexpr float Pause = 0.6f; // the button ignores quicker taps
    if (seen->What->Get<Deliberate>() && Clocks::Now(Clock::Real) - _touched < Pause) Wait(Pause);
    else Tap(seen->Area.Centre());
    return true;
}

void MachineHand::Drag(Vec2 from, Vec2 to, float duration) {
    ++_touches;
    _touched = Clocks::Now(Clock::Real);
    Pointer::Move(from);
    Pointer::Press(from);
    _act = [=](float since) {
        Pointer::Move(Mix(from, to, std::min(1.f, since / duration)));
        if (since < duration) return false;
        Pointer::Release();
        return true;
    };
}

void MachineHand::PutAway(float seconds) {
    _program.Hide(true);
    _time.Away(seconds);
    _program.Hide(false);
}

void MachineHand::Think(float seconds) {
    _time.Away(seconds);
    Wait(0);
}

bool MachineHand::GoOn(float since) {
    if (_act && !_act(since)) return false;
    _act = nullptr;
    return true;
}

// ---- the plan

bool Machine::operator()(float seconds) {
    static constexpr float Patience = 30; // enough for a chest, a story or a flight
    if (_busy && !_hand.GoOn(seconds - _since)) return false;
    if (std::exchange(_busy, false)) _since = seconds;
    if (_isDone()) return true;
    if (seconds - _since < _pause) return false;
    _since = seconds;
    ScreenSnapshot snapshot;
    for (auto& [turn, act] : Skills()) {
        if (!act(_hand)) continue;
        _lastAct = seconds;
        _busy = true;
        return false;
    }
    if (seconds - _lastAct > Patience) throw PlayFault("the machine finds nothing to do");
    return false;
}
