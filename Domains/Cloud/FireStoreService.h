#pragma once
#include "Domains/Cloud/FirebaseAuthManager.h"
#include "Domains/Cloud/FirestoreGameStateManager.h"
#include "Domains/Data/Core/IApplicationLifeCycleService.h"

#include <mutex>

// Sends the newest state of the game twice a minute, and at once after a purchase or when the game goes to the
// background. The game never waits for this. If sending fails, the next attempt sends everything that is missing.
class FireStoreService : public Service, public IFireStoreService {
public:
    explicit FireStoreService(std::string version) : _version(std::move(version)) {}
    void Start() override;
    void Tick(float seconds) override;
    void Dispose() override { Send(); }

    float Patience() const override { return _account->Patience(); }
    Task<CloudCopy> LoadUserData() override;
    void SaveUserState(const GameState& state) override;
    void Send() override;
    Task<bool> DeleteUserData() override;

private:
    struct Outbox { // shared with the cloud's thread
        std::mutex Lock;
        std::optional<std::string> Waiting; // the newest state, not sent yet
        std::atomic<bool> AnotherDeviceSaved = false;
        std::optional<FirestoreGameStateManager> Manager; // used only on the cloud's thread
        void SaveWaiting();
        void Forget();
    };

    static constexpr double UpdateInterval = 30; // seconds
    std::string _version;
    std::shared_ptr<Outbox> _outbox = std::make_shared<Outbox>();
    double _lastSaveTime = -1e9;
    Inject<FirebaseAuthManager> _account;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
