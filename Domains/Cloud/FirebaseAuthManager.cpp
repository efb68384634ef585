#include "Domains/Cloud/FirebaseAuthManager.h"
#include "engine/core/Log.h"

void FirebaseAuthManager::Start() {
    Session = std::make_shared<CloudSession>(*_cloud);
    _lastPlayerId = Session->PlayerId();
}

Task<> FirebaseAuthManager::Prepare(Progress) {
    if (!_lastPlayerId.empty()) Identify(_lastPlayerId);
    auto signIn = SignIn();
    bool inTime = co_await InTime([signIn] { return signIn.Done(); });
    if (!inTime || !co_await signIn) throw std::runtime_error("Failed to sign in user");
}

// Only new devices need another attempt. Others know their number and sign in with the next request to the cloud.
Task<bool> FirebaseAuthManager::SignIn() {
    static constexpr float Pause = 30; // seconds until the next attempt
    auto signIn = [](std::shared_ptr<CloudSession> session) {
        return session->SignedIn() ? session->PlayerId() : std::string();
    };
    auto id = co_await OnWorkers(&Thread, signIn, Session);
    bool isSignedIn = !id.empty();
    if (!_lastPlayerId.empty()) co_return isSignedIn;
    if (isSignedIn) {
        LogInfo("User signed in with id: " + id, "FirebaseAuthManager");
        Identify(id);
    } else After(RealSeconds(Pause), [this] { SignIn().Forget(); });
    co_return isSignedIn;
}

void FirebaseAuthManager::Identify(const std::string& playerId) {
    _crashReporter->SetCustomKey("player", playerId);
    _playerDataLoader->SetPlayerId(playerId);
}

Task<bool> FirebaseAuthManager::InTime(std::function<bool()> isAnswered) {
    double begun = Clocks::Now(Clock::Real);
    bool came = co_await Until(isAnswered, RealSeconds(Patience()));
    _patience -= float(Clocks::Now(Clock::Real) - begun);
    co_return came;
}

float FirebaseAuthManager::Patience() const {
    return _verifier->Status() == ReachabilityStatus::Verified ? std::max(_patience, 0.f) : 0;
}

// Running requests get three seconds. The next start repeats those that don't finish.
void FirebaseAuthManager::Dispose() {
    Thread.AwaitAll(std::chrono::seconds(3));
    _cloud->GiveUp();
    Thread.AwaitAll(std::chrono::minutes(1));
}
