#pragma once
#include "Domains/Cloud/FirebaseAuthManager.h"
#include "platform/remote/LocalRemoteConfiguration.h"

// Asks the cloud, before the configuration is read, for the values that the game's makers have changed since this
// version came out. Without an answer those of the last time hold.
class FirebaseService : public Service, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::FirebaseInit; }
    Task<> Prepare(Progress progress) override;

private:
    Task<bool> Fetch(); // and keep them
    Inject<FirebaseAuthManager> _account;
    Inject<LocalRemoteConfiguration> _values;
};
