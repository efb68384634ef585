#pragma once
#include "Domains/Cloud/FirebaseAuthManager.h"
#include "platform/remote/LocalRemoteConfiguration.h"

// Before the configuration is read, fetches the values that the game's makers have changed since this version came out.
// Without an answer, the game uses the values that it fetched last.
class FirebaseService : public Service, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::FirebaseInit; }
    Task<> Prepare(Progress progress) override;

private:
    Task<bool> Fetch(); // also saves the values for starts without an answer
    Inject<FirebaseAuthManager> _account;
    Inject<LocalRemoteConfiguration> _values;
};
