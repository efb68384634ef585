#pragma once
#include "Domains/Data/Core/Timer.h"

using TimerPtr = std::shared_ptr<Timer>;

class ITimerFactory {
public:
    virtual ~ITimerFactory() = default;
    virtual TimerPtr CreateSimpleTimer(float duration, bool isLooping = false) = 0; // under a new random id
    // A timer of that id starts over with its own duration.
    virtual TimerPtr CreateSimpleTimer(const std::string& id, float duration, bool isLooping = false) = 0;
    // A timer of that id is returned as it is, finished or not.
    virtual TimerPtr CreateDateTimer(const std::string& id, float duration, bool isLooping = false) = 0;
    virtual TimerPtr AddTimeOrCreate(const std::string& id, float duration, TimerOperationType operationType,
                                     bool isLooping = false) = 0;
    virtual void RegisterTimer(TimerPtr timer) = 0; // cancels another timer of the same id
    // A loaded record becomes a living timer, and the save record holds that very object from now on.
    virtual TimerPtr RegisterTimer(Shared<TimerData>& saved) = 0;
};

class ITimerService : public ITimerFactory {
public:
    virtual TimerPtr GetTimerById(const std::string& id) const = 0;
    virtual void PauseTimer(const std::string& id) = 0;
    virtual void PauseTimers(const std::vector<std::string>& ids) = 0;
    virtual void ResumeTimer(const std::string& id) = 0;
    virtual void ResumeTimers(const std::vector<std::string>& ids) = 0;
    virtual void CancelTimer(const std::string& id) = 0; // and forgets it
    virtual void RemoveTimer(const std::string& id) = 0; // without cancelling
    virtual void RestartTimer(const std::string& id) = 0;
    virtual void PauseAllTimers() = 0;
    virtual void ResumeAllPausedTimers() = 0; // those that PauseAllTimers stopped, not those their owners paused
    virtual void CancelAllTimers() = 0;
    virtual void DeleteAllTimers() = 0;
    virtual void SkipTime(float deltaSeconds) = 0;
    virtual void SkipTime(const std::string& id, float deltaSeconds) = 0;
};
