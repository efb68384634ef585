#include "Domains/Cloud/FirebaseAuthManager.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "FirebaseAuthManager";

void FirebaseAuthManager::Start() {
    Session = std::make_shared<CloudSession>(*_cloud);
    _lastPlayerId = Session->PlayerId();
}

// Only new devices wait for the sign-in. Others know their number and sign in with the next request to the cloud.
Task<> FirebaseAuthManager::Prepare(Progress) {
    if (!_lastPlayerId.empty()) co_return Identify(_lastPlayerId);
    auto signIn = SignIn();
    co_await InTime([signIn] { return signIn.Done(); });
}

Task<> FirebaseAuthManager::SignIn() {
    static constexpr float Pause = 30; // seconds until the next attempt
    auto signIn = [](std::shared_ptr<CloudSession> session) {
        session->SignedIn();
        return session->PlayerId();
    };
    auto id = co_await OnWorkers(&Thread, signIn, Session);
    if (id.empty()) {
        LogWarning("Failed to sign in user", LogTag);
        After(RealSeconds(Pause), [this] { SignIn().Forget(); });
        co_return;
    }
    LogInfo("User signed in with id: " + id, LogTag);
    Identify(id);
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
