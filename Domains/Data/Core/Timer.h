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

// A countdown. TimeBased timers pause while the game is in the background. DateBased timers go on, and report the
// periods that ended meanwhile through OnResume. So code that pays for each period needs both OnComplete and OnResume.
class Timer : public TimerData {
public:
    Timer() = default; // for a timer that a save fills. It continues with Resume or the next tick
    Timer(std::string id, float duration, TimerOperationType operationType, bool isLooping); // the timer starts at once

    Event<> OnComplete; // fires after each period, before a looping timer starts again
    Event<float> OnUpdate;
    Event<> OnCancel;
    Event<> OnPause;
    Event<uint32_t> OnResume; // carries the number of periods that ended meanwhile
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
    void CatchUp(int64_t utcTimestamp); // for a running timer whose end has passed
    double ExactSecondsLeft() const { return double(SecondsLeft) + _unsaved; }

    std::string GetTimeLeftFormatted() const { return TimeUtils::FormatSecondsToTimeString(SecondsLeft); }
    std::string GetInitialDurationFormatted() const { return TimeUtils::FormatSecondsToTimeString(InitialDuration); }

private:
    void Run(float seconds);
    void Complete(float offset);

    // The part that is too small for SecondsLeft: with days left, a float can't count single frames.
    double _unsaved = 0;
};
