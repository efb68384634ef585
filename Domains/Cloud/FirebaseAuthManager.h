#pragma once
#include "Domains/Cloud/CloudSession.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "engine/core/Workers.h"
#include "platform/crashes/ICrashReporter.h"
#include "platform/network/IReachabilityVerifier.h"

// Signs the player in without asking him anything, and lends out the one thread on which the cloud is talked to:
// answers may take long, and questions must keep their order.
class FirebaseAuthManager : public Service, public IStartupStep {
public:
    void Start() override;
    StartupPhase Phase() const override { return StartupPhase::Authentication; }
    Task<> Prepare(Progress progress) override;
    void Dispose() override;

    // For the start: all that want the cloud then wait two seconds together. False: it didn't answer in time.
    Task<bool> InTime(std::function<bool()> isAnswered);
    float Patience() const; // what is left of them

    Workers Thread{1};
    std::shared_ptr<CloudSession> Session; // for that thread

private:
    Task<> SignIn(); // again and again until the cloud answers
    void Identify(const std::string& playerId);
    std::string _lastPlayerId; // empty: nobody has ever signed in here
    float _patience = 2;
    Inject<ICloud> _cloud;
    Inject<IReachabilityVerifier> _verifier;
    Inject<IPlayerDataLoader> _playerDataLoader;
    Inject<ICrashReporter> _crashReporter;
};
