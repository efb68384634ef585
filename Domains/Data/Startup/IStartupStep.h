#pragma once
#include "Domains/Data/Startup/StartupPhase.h"

// What a service has to do before the first scene. The start runs the steps of one phase after the other, in the order
// of the services, and shows how far they are. A step that fails throws.
class IStartupStep {
public:
    using Progress = std::function<void(float part, const std::string& message)>; // no message: the phase's usual one

    virtual ~IStartupStep() = default;
    virtual StartupPhase Phase() const = 0;
    virtual Task<> Prepare(Progress progress) = 0; // may end long after the start has gone on without it
    // What the player reads when it fails, before it is tried again. Nothing: the game goes on without it.
    virtual std::string NeededBecause() const { return {}; }
};
