#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/Core/ITimerService.h"

// Updates all countdowns of the game every frame. It saves nothing: a timer that must survive a restart belongs to its
// owner's saved record, and the owner registers it again at the start. A finished timer stays registered.
class TimerService : public Service,
                     public ITimerService,
                     public IApplicationPauseHandler,
                     public IReturnedFromBackgroundHandler {
public:
    void Start() override;
    void Tick(float seconds) override;
    void OnPauseChanged(bool pauseStatus) override;
    void OnReturnedFromBackground(float) override { ResumeAllPausedTimers(); }

    TimerPtr CreateSimpleTimer(float duration, bool isLooping) override;
    TimerPtr CreateSimpleTimer(const std::string& id, float duration, bool isLooping) override;
    TimerPtr CreateDateTimer(const std::string& id, float duration, bool isLooping) override;
    TimerPtr AddTimeOrCreate(const std::string& id, float duration, TimerOperationType operationType,
                             bool isLooping) override;
    void RegisterTimer(TimerPtr timer) override;
    TimerPtr RegisterTimer(Shared<TimerData>& saved) override;

    TimerPtr GetTimerById(const std::string& id) const override;
    void PauseTimer(const std::string& id) override;
    void PauseTimers(const std::vector<std::string>& ids) override;
    void ResumeTimer(const std::string& id) override;
    void ResumeTimers(const std::vector<std::string>& ids) override;
    void CancelTimer(const std::string& id) override;
    void RemoveTimer(const std::string& id) override;
    void RestartTimer(const std::string& id) override;
    void PauseAllTimers() override;
    void ResumeAllPausedTimers() override;
    void CancelAllTimers() override;
    void DeleteAllTimers() override { CancelAllTimers(); }
    void SkipTime(float deltaSeconds) override;
    void SkipTime(const std::string& id, float deltaSeconds) override;

private:
    TimerPtr Add(const std::string& id, float duration, TimerOperationType operationType, bool isLooping);

    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
    std::vector<TimerPtr> _timers;            // in order of registration
    std::set<std::string> _pausedWithTheGame; // timers that were paused with the game, not by their owners
};
