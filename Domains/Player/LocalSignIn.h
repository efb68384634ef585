#pragma once
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Startup/IStartupStep.h"

// One guest for each device, known by a name that can be read out on the phone.
class LocalSignIn : public Service, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::Authentication; }
    Task<> Prepare(Progress progress) override;

private:
    Inject<IPlayerDataLoader> _playerDataLoader;
};
