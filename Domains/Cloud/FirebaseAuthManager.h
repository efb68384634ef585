#pragma once
#include "Domains/Cloud/CloudSession.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "engine/core/Workers.h"
#include "platform/crashes/ICrashReporter.h"
#include "platform/network/IReachabilityVerifier.h"

// Signs the player in without a question. It also owns the thread for all requests to the cloud, because answers can
// take long and requests must keep their order.
class FirebaseAuthManager : public Service, public IStartupStep {
public:
    void Start() override;
    StartupPhase Phase() const override { return StartupPhase::Authentication; }
    Task<> Prepare(Progress progress) override;
    void Dispose() override;

    // For the game's start, which waits for the cloud two seconds in all. Returns false if there was no answer in time.
    Task<bool> InTime(std::function<bool()> isAnswered);
    float Patience() const; // how many seconds the start still waits

    Workers Thread{1};
    std::shared_ptr<CloudSession> Session; // use it only on that thread

private:
    Task<bool> SignIn(); // false if the cloud refuses or doesn't answer
    void Identify(const std::string& playerId);
    std::string _lastPlayerId; // empty if this device has never signed in
    float _patience = 2;
    Inject<ICloud> _cloud;
    Inject<IReachabilityVerifier> _verifier;
    Inject<IPlayerDataLoader> _playerDataLoader;
    Inject<ICrashReporter> _crashReporter;
};
