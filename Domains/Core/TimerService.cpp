/*
 * Counts down a list of timers that are shared with their owners and found by id. Creating and
 * registering look the id up first, so that one id stands for one timer. Tick moves the running
 * timers by game time or by the clock. A pause of the game stops the running ones and notes their
 * ids, so that the return resumes just these. Loops over all timers work on a copy of the list,
 * because a timer's listeners may change the list itself.
 */
#include "Domains/Core/TimerService.h"
#include "Domains/Data/Core/Guid.h"
#include <stdexcept>

static void CheckId(const std::string& id) {
    if (id.empty()) throw std::invalid_argument("Timer id cannot be null or empty");
}

void TimerService::Start() { _applicationLifeCycleService->RegisterHandler(this); }

// Timers with a date follow the clock, even after a long frame, when game time moves less. Only if the clock was set
// back, they count by game time.
static double StepOf(const Timer& timer, double frame, int64_t now) {
    if (timer.OperationType != TimerOperationType::DateBased) return frame;
    // With 10 s left and the end 4 s away, 6 s have passed, even if the frame took 0.1 s. If the
    // end is suddenly 13 s away, the result is -3, so the frame counts instead. Results between -1
    // and 0 are small deviations and become a step of 0.
    double passed = timer.ExactSecondsLeft() - TimeUtils::GetSecondsBetweenTimestamps(timer.EndTimestamp, now);
    return passed < -1 ? frame : std::max(passed, 0.0);
}

void TimerService::Tick(float seconds) {
    int64_t now = TimeUtils::GetCurrentUtcTimestampMillis();
    auto timers = _timers; // listeners may create and cancel timers
    for (auto& timer : timers) {
        // The copy still holds timers that a listener has paused or cancelled earlier in this
        // loop, so the state is read just before each step.
        if (!timer->IsRunning()) continue;
        if (now < timer->EndTimestamp) timer->Tick(StepOf(*timer, double(seconds), now));
        else timer->CatchUp(now);
    }
}

void TimerService::OnPauseChanged(bool pauseStatus) {
    if (pauseStatus) PauseAllTimers();
    else ResumeAllPausedTimers();
}

TimerPtr TimerService::Add(const std::string& id, float duration, TimerOperationType operationType, bool isLooping) {
    return _timers.emplace_back(std::make_shared<Timer>(id, duration, operationType, isLooping));
}

TimerPtr TimerService::CreateSimpleTimer(float duration, bool isLooping) {
    return CreateSimpleTimer(NewGuid(), duration, isLooping);
}

// An id in use restarts the timer found. The other arguments are used for a new timer only.
TimerPtr TimerService::CreateSimpleTimer(const std::string& id, float duration, bool isLooping) {
    CheckId(id);
    auto timer = GetTimerById(id);
    if (!timer) return Add(id, duration, TimerOperationType::TimeBased, isLooping);
    timer->Restart();
    return timer;
}

// Unlike CreateSimpleTimer, this returns a timer with the same id as it is, without a restart. For
// a new countdown under that id, cancel the old one first.
TimerPtr TimerService::CreateDateTimer(const std::string& id, float duration, bool isLooping) {
    CheckId(id);
    auto timer = GetTimerById(id);
    return timer ? timer : Add(id, duration, TimerOperationType::DateBased, isLooping);
}

TimerPtr TimerService::AddTimeOrCreate(const std::string& id, float duration, TimerOperationType operationType,
                                       bool isLooping) {
    CheckId(id);
    auto timer = GetTimerById(id);
    if (!timer) return Add(id, duration, operationType, isLooping);
    timer->ExtendTimer(duration);
    return timer;
}

void TimerService::RegisterTimer(TimerPtr timer) {
    // Without the second check, registering a timer twice would cancel it through its own id.
    if (!timer || GetTimerById(timer->Id) == timer) return;
    CancelTimer(timer->Id);
    _timers.push_back(std::move(timer));
}

TimerPtr TimerService::RegisterTimer(Shared<TimerData>& saved) {
    if (!saved) return nullptr;
    // The record may hold plain TimerData. Its values are then copied into a new Timer, which also
    // takes the place of the object in the record, so that the countdown and the record share one
    // object.
    auto timer = std::dynamic_pointer_cast<Timer>(std::shared_ptr<TimerData>(saved));
    if (!timer) {
        timer = std::make_shared<Timer>();
        static_cast<TimerData&>(*timer) = *saved;
        saved = std::shared_ptr<TimerData>(timer);
    }
    RegisterTimer(timer);
    return timer;
}

TimerPtr TimerService::GetTimerById(const std::string& id) const {
    auto found = std::ranges::find_if(_timers, [&](auto& t) { return t->Id == id; });
    return found == _timers.end() ? nullptr : *found;
}

void TimerService::PauseTimer(const std::string& id) {
    if (auto timer = GetTimerById(id)) timer->Pause();
    _pausedWithTheGame.erase(id); // returning to the game no longer resumes it
}
void TimerService::PauseTimers(const std::vector<std::string>& ids) {
    for (auto& id : ids) PauseTimer(id);
}
void TimerService::ResumeTimer(const std::string& id) {
    _pausedWithTheGame.erase(id);
    if (auto timer = GetTimerById(id)) timer->Resume(TimeUtils::GetCurrentUtcTimestampMillis());
}
void TimerService::ResumeTimers(const std::vector<std::string>& ids) {
    for (auto& id : ids) ResumeTimer(id);
}

void TimerService::CancelTimer(const std::string& id) {
    auto timer = GetTimerById(id);
    if (!timer) return;
    timer->Cancel();
    std::erase(_timers, timer);
}
// Unlike CancelTimer, this doesn't call Cancel on the timer. An unknown id gives null, which the
// list never contains, so nothing is erased.
void TimerService::RemoveTimer(const std::string& id) { std::erase(_timers, GetTimerById(id)); }
void TimerService::RestartTimer(const std::string& id) {
    if (auto timer = GetTimerById(id)) timer->Restart();
}

void TimerService::PauseAllTimers() {
    auto timers = _timers;
    for (auto& timer : timers) {
        if (!timer->IsRunning()) continue;
        _pausedWithTheGame.insert(timer->Id);
        timer->Pause();
    }
}
void TimerService::ResumeAllPausedTimers() {
    // The set is emptied before the loop, because ResumeTimer erases from it. A second call for
    // the same return finds nothing to do.
    for (auto& id : std::exchange(_pausedWithTheGame, {})) ResumeTimer(id);
}
void TimerService::CancelAllTimers() {
    auto timers = _timers;
    for (auto& timer : timers) CancelTimer(timer->Id);
}

void TimerService::SkipTime(float deltaSeconds) {
    auto timers = _timers;
    for (auto& timer : timers) SkipTime(timer->Id, deltaSeconds);
}
void TimerService::SkipTime(const std::string& id, float deltaSeconds) {
    auto timer = GetTimerById(id);
    if (timer && deltaSeconds > 0) timer->SkipTime(deltaSeconds);
}
