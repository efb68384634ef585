#include "Domains/Cloud/FirebaseAuthManager.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "FirebaseAuthManager";

void FirebaseAuthManager::Start() {
    Session = std::make_shared<CloudSession>(*_cloud);
    _lastPlayerId = Session->PlayerId();
}

// Only the first time somebody has to wait; later the next question to the cloud signs in by itself.
Task<> FirebaseAuthManager::Prepare(Progress) {
    if (!_lastPlayerId.empty()) co_return _playerDataLoader->SetPlayerId(_lastPlayerId);
    auto signIn = [](std::shared_ptr<CloudSession> session) {
        session->SignedIn();
        return session->PlayerId();
    };
    auto id = co_await OnWorkers(&Thread, signIn, Session);
    if (id.empty()) LogWarning("Failed to sign in user", LogTag);
    else LogInfo("User signed in with id: " + id, LogTag);
    _playerDataLoader->SetPlayerId(id);
}

// What still runs gets a moment; the next start makes up for what it cannot finish.
void FirebaseAuthManager::Dispose() {
    Thread.AwaitAll(std::chrono::seconds(3));
    _cloud->GiveUp();
    Thread.AwaitAll(std::chrono::minutes(1));
}
