#include "Domains/Startup/StartupProgressCoordinator.h"

StartupProgressCoordinator::StartupProgressCoordinator(Ref<IStartupVisualReporter> visualReporter)
    : _phases{{{0.01f, "Connecting to server..."},
               {0.01f, "Connecting to server..."},
               {0.06f, "Initializing services..."},
               {0.01f, "Loading user preferences..."},
               {0.04f, "Authenticating user..."},
               {0.12f, "Loading game settings..."},
               {0.08f, "Loading game settings..."},
               {0.06f, "Loading game state..."},
               {0.3f, "Loading game content..."},
               {0.05f, "Loading game content..."},
               {0.08f, "Loading game content..."},
               {0.06f, "Loading game content..."},
               {0.06f, "Loading game content..."},
               {0.03f, "Loading UI assets..."},
               {0.02f, "Loading game items..."},
               {0.01f, "Initializing store..."},
               {0.04f, "Starting game..."}}},
      _visualReporter(visualReporter) {}

void StartupProgressCoordinator::StartPhase(StartupPhase phase, const Message& message) {
    if (!std::exchange(_phases[size_t(phase)].IsStarted, true)) ReportPhaseProgress(phase, 0, message);
}

void StartupProgressCoordinator::ReportPhaseProgress(StartupPhase phase, float progress, const Message& message) {
    auto& info = _phases[size_t(phase)];
    progress = std::clamp(progress, 0.f, 1.f);
    if (!info.IsStarted || info.IsComplete || progress < info.CurrentProgress) return;
    info.CurrentProgress = progress;
    if (_visualReporter)
        _visualReporter->ReportProgress(GetCurrentProgress(), message.value_or(info.DefaultMessage), true);
}

void StartupProgressCoordinator::CompletePhase(StartupPhase phase, const Message& message) {
    ReportPhaseProgress(phase, 1, message);
    _phases[size_t(phase)].IsComplete = true;
}

float StartupProgressCoordinator::GetCurrentProgress() const {
    float all = 0, done = 0; // the weights don't have to add up to 1
    for (auto& phase : _phases) all += phase.Weight, done += phase.Weight * phase.CurrentProgress;
    return done / all;
}
