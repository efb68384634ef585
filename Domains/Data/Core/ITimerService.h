#pragma once
#include "Domains/Data/Core/Timer.h"

using TimerPtr = std::shared_ptr<Timer>;

class ITimerFactory {
public:
    virtual ~ITimerFactory() = default;
    virtual TimerPtr CreateSimpleTimer(float duration, bool isLooping = false) = 0; // gives the timer a random id
    // If there is a timer with this id, it starts again with its old duration.
    virtual TimerPtr CreateSimpleTimer(const std::string& id, float duration, bool isLooping = false) = 0;
    // If there is a timer with this id, it is returned unchanged, even if it has finished.
    virtual TimerPtr CreateDateTimer(const std::string& id, float duration, bool isLooping = false) = 0;
    virtual TimerPtr AddTimeOrCreate(const std::string& id, float duration, TimerOperationType operationType,
                                     bool isLooping = false) = 0;
    virtual void RegisterTimer(TimerPtr timer) = 0; // cancels another timer with the same id
    // Turns a loaded record into a timer. The record then points to this timer, so saving it saves the timer.
    virtual TimerPtr RegisterTimer(Shared<TimerData>& saved) = 0;
};

class ITimerService : public ITimerFactory {
public:
    virtual TimerPtr GetTimerById(const std::string& id) const = 0;
    virtual void PauseTimer(const std::string& id) = 0;
    virtual void PauseTimers(const std::vector<std::string>& ids) = 0;
    virtual void ResumeTimer(const std::string& id) = 0;
    virtual void ResumeTimers(const std::vector<std::string>& ids) = 0;
    virtual void CancelTimer(const std::string& id) = 0; // cancels the timer and removes it
    virtual void RemoveTimer(const std::string& id) = 0; // removes the timer without firing its events
    virtual void RestartTimer(const std::string& id) = 0;
    virtual void PauseAllTimers() = 0;
    virtual void ResumeAllPausedTimers() = 0; // only the timers that PauseAllTimers has paused
    virtual void CancelAllTimers() = 0;
    virtual void DeleteAllTimers() = 0;
    virtual void SkipTime(float deltaSeconds) = 0;
    virtual void SkipTime(const std::string& id, float deltaSeconds) = 0;
};
