#pragma once
#include "Domains/Data/Startup/StartupPhase.h"

// Work of a service that must be done before the first scene. The start runs the steps phase by phase, in the order of
// the services, and shows their progress. A step that fails throws.
class IStartupStep {
public:
    // An empty message stands for the usual one of the phase.
    using Progress = std::function<void(float part, const std::string& message)>;

    virtual ~IStartupStep() = default;
    virtual StartupPhase Phase() const = 0;
    virtual Task<> Prepare(Progress progress) = 0; // may end long after the start has continued without it
    // The message for players if the step fails, before it is tried again. If it is empty, the game starts without the
    // step.
    virtual std::string NeededBecause() const { return {}; }
};
