#pragma once
#include "Domains/Data/Startup/IVisualProgressReporter.h"
#include "Domains/Data/Startup/StartupPhase.h"

// Combines the progress of all phases for the bar below the title. The bar never moves back: reports count only between
// a phase's start and its end, and only if they are higher than before.
class StartupProgressCoordinator {
public:
    explicit StartupProgressCoordinator(Ref<IStartupVisualReporter> visualReporter);

    // Without a message, the phase shows its default one.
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
    Ref<IStartupVisualReporter> _visualReporter; // may be null
};
