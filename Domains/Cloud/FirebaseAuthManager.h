#pragma once
#include "Domains/Cloud/CloudSession.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "engine/core/Workers.h"

// Signs the player in without asking him anything, and lends out the one thread on which the cloud is talked to: answers
// may take long, and questions must keep their order.
class FirebaseAuthManager : public Service, public IStartupStep {
public:
    void Start() override;
    StartupPhase Phase() const override { return StartupPhase::Authentication; }
    Task<> Prepare(Progress progress) override;
    void Dispose() override;

    Workers Thread{1};
    std::shared_ptr<CloudSession> Session; // for that thread

private:
    std::string _lastPlayerId; // empty: nobody has ever signed in here
    Inject<ICloud> _cloud;
    Inject<IPlayerDataLoader> _playerDataLoader;
};
