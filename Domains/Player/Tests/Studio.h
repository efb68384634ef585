#pragma once
#include "Domains/Cloud/FireStoreService.h"
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"
#include "Domains/Data/Currency/IBalanceUpdates.h"
#include "Domains/Data/Currency/IInitialBalanceProvider.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Player/PersistentDataManager.h"
#include "Domains/Player/PlayerDataManager.h"
#include "Domains/Player/PlayerSaveManager.h"
#include "Domains/Player/ProtectedSerializationService.h"
#include "engine/core/Tests/Helpers.h"
#include "platform/cloud/CloudClient.h"
#include "platform/cloud/LocalCloud.h"
#include "platform/crashes/LocalCrashReporter.h"
#include "platform/network/LocalReachability.h"

#include <chrono>
#include <thread>

// A typical feature: it holds a record, changes it in place and reports the change.
class Purse : public Service,
              public ISavedDataLoader<CurrencyBalanceData>,
              public IBalanceUpdates,
              public IInitialBalanceProvider,
              public IWardrobeConfiguration {
public:
    void LoadSavedData(CurrencyBalanceData& record) override { _record = &record; }
    std::optional<uint32_t> GetInitialBalanceForCurrency(CurrencyType currency) const override {
        if (currency == CurrencyType::Xp) return {};
        return 100;
    }
    int32_t MaxWardrobeSlots() const override { return 5; }
    uint32_t Coins() const { return _record->CurrenciesBalance[CurrencyType::Coins]; }
    void Earn(int32_t coins) {
        _record->CurrenciesBalance[CurrencyType::Coins] += uint32_t(coins);
        OnCurrencyUpdated(CurrencyType::Coins, coins);
    }

private:
    CurrencyBalanceData* _record = nullptr;
};

class SceneDataProvider : public Service, public ISceneDataProvider {
public:
    SceneType CurrentScene() const override { return _currentScene; }
    void SetCurrentScene(SceneType scene) { _currentScene = scene; }

private:
    SceneType _currentScene = SceneType::SplashScreen;
};

// One run of the game, without pictures. Destroying it without Quit is like a crash.
struct Studio {
    QuietLog Quiet;
    Services Scope;
    SceneDataProvider& Scene = Scope.Add<SceneDataProvider, ISceneDataProvider>();
    ApplicationLifeCycleService& Life = Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
    ProtectedSerializationService& Files = Scope.Add<ProtectedSerializationService, IAsyncSerializationService>();
    PersistentDataManager& Data = Scope.Add<PersistentDataManager, IPersistentDataManager>();
    FirebaseAuthManager& Account = Scope.Add<FirebaseAuthManager>();
    FireStoreService& Cloud = Scope.Add<FireStoreService, IFireStoreService>("1.0.0");
    Purse& Money = Scope.Add<Purse, ISavedDataLoader<CurrencyBalanceData>, IBalanceUpdates, IInitialBalanceProvider,
                             IWardrobeConfiguration>();
    PlayerSaveManager& Saves = Scope.Add<PlayerSaveManager, IPlayerSaveManager>();
    PlayerDataManager& Player = Scope.Add<PlayerDataManager, IPlayerStateSaver, IPlayerDataLoader, ICloudGame>("1.0.0");
    bool IsSignedIn = false;

    // Without an address, the game uses the local cloud.
    explicit Studio(const std::string& cloudAddress = "", void (*addMore)(Services&) = [](Services&) {}) {
        if (cloudAddress.empty()) Scope.Add<LocalCloud, ICloud>();
        else Scope.Add<CloudClient, ICloud>(cloudAddress);
        Scope.Add<LocalReachability, IReachabilityVerifier>();
        Scope.Add<LocalCrashReporter, ICrashReporter>();
        addMore(Scope);
        Scope.Start();
        Loop::Frame(); // so that the time before this run doesn't count as waiting
        IsSignedIn = Succeeds(Account.Prepare({}));
        Await(Player.LoadPlayerGameState());
        Scene.SetCurrentScene(SceneType::LobbyScene);
    }
    template <class T> void Await(const Task<T>& task) {
        while (!task.Done()) {
            Loop::Frame(); // in real time, because disks and servers need it
            std::this_thread::sleep_for(std::chrono::microseconds(50));
        }
    }
    bool Succeeds(const Task<>& step) { // waits for a step of the game's start
        Await(step);
        step.State()->Observed = true;
        return !step.State()->Error;
    }
    void Play(float seconds) {
        for (int i = 0; i < int(seconds * 60); ++i) Loop::Frame(1 / 60.f);
    }
    bool Save() { // returns once the game is on the disk
        auto saved = Player.SaveGame(true);
        Await(saved);
        return saved.State()->Value.value();
    }
    void Quit() { Life.ApplicationQuit(); }
};
