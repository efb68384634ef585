#pragma once
#include "Domains/Data/Startup/IVisualProgressReporter.h"
#include "Domains/Data/Startup/StartupPhase.h"

// Makes one number of the progress of all phases, for the bar below the title. It never falls: a phase must have begun,
// takes no smaller value than before, and nothing once it is complete.
class StartupProgressCoordinator {
public:
    explicit StartupProgressCoordinator(Ref<IStartupVisualReporter> visualReporter);

    // Without a message of its own the phase says its usual one.
    using Message = std::optional<std::string>;
    void StartPhase(StartupPhase phase, const Message& message = {});
    void ReportPhaseProgress(StartupPhase phase, float progress, const Message& message = {});
    void CompletePhase(StartupPhase phase, const Message& message = {});

    float GetCurrentProgress() const;
    float GetPhaseProgress(StartupPhase phase) const { return _phases[size_t(phase)].CurrentProgress; }
    bool IsPhaseComplete(StartupPhase phase) const { return GetPhaseProgress(phase) >= 1; }

private:
    struct PhaseInfo {
        float Weight;
        const char* DefaultMessage;
        float CurrentProgress = 0;
        bool IsStarted = false, IsComplete = false;
    };
    std::array<PhaseInfo, 17> _phases;           // in the order of StartupPhase
    Ref<IStartupVisualReporter> _visualReporter; // may be none
};
