/*
 * Runs one countdown, which may loop, and reports each change to its own listeners and partly to
 * global observers. Tick counts game time down, while Resume and CatchUp compare the clock with
 * EndTimestamp to make up for time that was not ticked. Starts and restarts lead to Run, which
 * renews both timestamps, and an end in play leads to Complete. Listeners may pause or cancel the
 * timer from inside an event, so State is checked again after such calls.
 */
#include "Domains/Data/Core/Timer.h"
#include "engine/core/Log.h"

Timer::Timer(std::string id, float duration, TimerOperationType operationType, bool isLooping) {
    Id = std::move(id);
    OperationType = operationType;
    InitialDuration = std::max(duration, 0.f);
    IsLooping = isLooping && duration > 0;
    if (isLooping && !IsLooping) LogError("Timer " + Id + ": a period of 0 cannot repeat, it ends at once");
    Restart();
}

void Timer::Run(float seconds) {
    int64_t now = TimeUtils::GetCurrentUtcTimestampMillis();
    SecondsLeft = seconds;
    // The remainder belongs to the old SecondsLeft and would falsify the new one.
    _unsaved = 0;
    State = TimerState::Running;
    StartTimestamp = now;
    EndTimestamp = TimeUtils::AddSecondsToUtcTimestamp(now, seconds);
}

void Timer::Restart(float offset) {
    float seconds = InitialDuration + offset;
    if (seconds > 0) Run(seconds);
    else Complete(seconds);
}

void Timer::ExtendTimer(float duration) {
    if (IsRunning()) {
        // The period grows with the end, because Resume limits the time left to InitialDuration.
        InitialDuration += duration;
        SecondsLeft += duration;
        EndTimestamp = TimeUtils::AddSecondsToUtcTimestamp(EndTimestamp, duration);
        return;
    }
    float left = IsPaused() ? float(SecondsLeft) : 0; // a finished timer only runs for the added time
    InitialDuration = (IsPaused() ? float(InitialDuration) : 0) + duration;
    if (left + duration > 0) Run(left + duration);
    else Complete(0);
}

void Timer::Tick(double deltaTime) {
    if (!IsRunning()) return;
    OnUpdate(float(deltaTime));
    TimerObserver::FireEvent<TimerEvent::TimerUpdated>(this);
    if (!IsRunning()) return; // stopped by a listener
    // A float is too coarse for days of small steps, so the subtraction uses double and _unsaved
    // keeps what SecondsLeft can't hold.
    double left = ExactSecondsLeft() - deltaTime;
    SecondsLeft = float(left);
    _unsaved = left - double(SecondsLeft);
    if (SecondsLeft <= 0) Complete(SecondsLeft);
}

void Timer::Complete(float offset) {
    // The offset is how far the end was overshot, as 0 or a negative number. With a period of 60,
    // -5 completes once and runs on with 55 s, and -75 completes twice and runs on with 45 s.
    while (offset <= 0) { // a looping timer completes once for each period that it missed
        bool loops = IsLooping && InitialDuration > 0;
        // Set before the events, so a listener sees a finished timer and may start it again. The
        // return below then leaves the new run alone.
        if (!loops) State = TimerState::Completed, SecondsLeft = 0;
        auto state = State;
        TimerObserver::FireEvent<TimerEvent::TimerCompleted>(this);
        OnComplete();
        if (!loops || State != state) return; // a listener has cancelled or paused it
        offset += InitialDuration;
    }
    Run(offset);
}

void Timer::Pause() {
    if (!IsRunning()) return;
    State = TimerState::Inactive;
    OnPause();
}

void Timer::Resume(int64_t utcTimestamp) {
    if (!IsPaused()) return;
    if (OperationType == TimerOperationType::TimeBased) {
        // Time away doesn't count here, so the end moves to keep the same time left.
        EndTimestamp = TimeUtils::AddSecondsToUtcTimestamp(utcTimestamp, SecondsLeft);
        State = TimerState::Running;
        OnResume(0);
        return;
    }
    auto passed = TimerUtils::GetCyclesAndTimeOffsetBetweenTimestamps(utcTimestamp, EndTimestamp, InitialDuration);
    if (passed.Count && !IsLooping) {
        OnResume(passed.Count);
        // Skipped if a listener of OnResume has changed the state.
        if (IsPaused()) Complete(0);
        return;
    }
    auto left = float(passed.SecondsLeft);
    // With 60 s left and the clock put back an hour, the end is 3660 s ahead. Run then sets new
    // timestamps that fit the clock. The extra second allows for small differences between game
    // time and the clock.
    bool setBack = TimeUtils::GetSecondsBetweenTimestamps(EndTimestamp, utcTimestamp) > SecondsLeft + 1;
    if (passed.Count) Run(left);
    else if (setBack) Run(SecondsLeft);
    else {
        // Without a jump or a finished period, only the time left is corrected and both timestamps
        // stay.
        SecondsLeft = left;
        State = TimerState::Running;
    }
    OnResume(passed.Count);
}

void Timer::CatchUp(int64_t utcTimestamp) {
    auto late = float(TimeUtils::GetSecondsBetweenTimestamps(utcTimestamp, EndTimestamp));
    // If less than one period was missed, the lateness shortens the next one: 5 s late with a
    // period of 60 leaves 55 s.
    if (OperationType == TimerOperationType::TimeBased || !IsLooping) Complete(0);
    else if (late < InitialDuration) Complete(-late);
    else { // it missed whole periods, so it counts them as after a pause
        // Resume accepts only a paused timer. It reports the missed periods as one number through
        // OnResume instead of completing once for each.
        State = TimerState::Inactive;
        Resume(utcTimestamp);
    }
}

void Timer::Cancel() {
    State = TimerState::Canceled;
    OnCancel();
    TimerObserver::FireEvent<TimerEvent::TimerCanceled>(this);
}

void Timer::SkipTime(float deltaTime) {
    if (!IsRunning()) return;
    EndTimestamp = TimeUtils::AddSecondsToUtcTimestamp(EndTimestamp, -deltaTime);
    SecondsLeft -= deltaTime;
    // Takes no further time off, but completes the timer if the skip has used up the rest. OnSkip
    // follows after that.
    Tick(0);
    OnSkip(deltaTime);
}
