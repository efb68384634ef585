#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Core/TimerData.h"

class Timer;

ENUM(TimerEvent, TimerUpdated = 0, TimerCompleted = 1, TimerCanceled = 2)
template <> struct Carried<TimerEvent::TimerUpdated> : With<Timer*> {};
template <> struct Carried<TimerEvent::TimerCompleted> : With<Timer*> {};
template <> struct Carried<TimerEvent::TimerCanceled> : With<Timer*> {};
using TimerObserver = Observer<TimerEvent>;

// One countdown. Time based ones stand still while the game is away; date based ones count the absence and tell on
// resume how many periods went by, so whoever earns something per period listens to OnComplete and to OnResume.
class Timer : public TimerData {
public:
    Timer() = default; // as loaded from a save; continues through Resume or the next tick
    Timer(std::string id, float duration, TimerOperationType operationType, bool isLooping); // runs at once

    Event<> OnComplete; // each period, before a loop starts again
    Event<float> OnUpdate;
    Event<> OnCancel;
    Event<> OnPause;
    Event<uint32_t> OnResume; // whole periods passed meanwhile
    Event<float> OnSkip;

    bool IsRunning() const { return State == TimerState::Running; }
    bool IsPaused() const { return State == TimerState::Inactive; }

    void Restart(float offset = 0);
    void ExtendTimer(float duration);
    void Tick(double deltaTime);
    void Pause();
    void Resume(int64_t utcTimestamp);
    void Cancel();
    void SkipTime(float deltaTime);
    void ForceComplete() { Complete(0); }
    void CatchUp(int64_t utcTimestamp); // the wall clock has passed the end of a running timer
    double ExactSecondsLeft() const { return double(SecondsLeft) + _unsaved; }

    std::string GetTimeLeftFormatted() const { return TimeUtils::FormatSecondsToTimeString(SecondsLeft); }
    std::string GetInitialDurationFormatted() const { return TimeUtils::FormatSecondsToTimeString(InitialDuration); }

private:
    void Run(float seconds);
    void Complete(float offset);

    double _unsaved = 0; // what SecondsLeft is too coarse for: in days, a frame is lost in it
};
