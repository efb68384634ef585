#pragma once
#include "Domains/Cloud/FirebaseAuthManager.h"
#include "Domains/Cloud/FirestoreGameStateManager.h"
#include "Domains/Data/Core/IApplicationLifeCycleService.h"

#include <mutex>

// Takes snapshots of the game and sends the newest one now and then, at once when the game goes to the background. A
// save that fails is made up for by the next one; the game never waits for any.
class FireStoreService : public Service, public IFireStoreService {
public:
    explicit FireStoreService(std::string version) : _version(std::move(version)) {}
    void Start() override;
    void Tick(float seconds) override;
    void Dispose() override { Send(); }

    float Patience() const override { return _account->Patience(); }
    Task<CloudCopy> LoadUserData() override;
    void SaveUserState(const GameState& state) override;
    Task<bool> DeleteUserData() override;

private:
    struct Outbox { // shared with the cloud's thread
        std::mutex Lock;
        std::optional<std::string> Waiting; // the newest state's bytes, not sent yet
        std::atomic<bool> AnotherDeviceSaved = false;
        std::optional<FirestoreGameStateManager> Manager; // the thread's own
        void SaveWaiting();
        void Forget();
    };
    void Send();

    static constexpr double UpdateInterval = 30; // seconds
    std::string _version;
    std::shared_ptr<Outbox> _outbox = std::make_shared<Outbox>();
    double _lastSaveTime = -1e9; // on the clock that nobody sets
    Inject<FirebaseAuthManager> _account;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
