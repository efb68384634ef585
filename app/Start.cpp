#include "app/Start.h"
#include "Domains/Configuration/GameDataLoader.h"
#include "Domains/Core/ErrorMonitoringService.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Core/INTPTimeService.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Monitoring/IDevicePerformanceService.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Player/SerializerSetupUtils.h"
#include "Domains/Scene/SceneDataProvider.h"
#include "engine/scene/Scenes.h"
#include "platform/remote/IRemoteConfiguration.h"

static constexpr const char *BoardScene = "GameScene", *LobbyScene = "LobbyScene";

static SceneType SceneTypeOf(const std::string& scene) {
    if (scene == BoardScene) return SceneType::BoardScene;
    return scene == LobbyScene ? SceneType::LobbyScene : SceneType::Unknown;
}

// The lessons do not exist yet: whoever has the first board is done with them.
static void CompleteMissingLessons() {
    using Lessons = IFtueDataProvider;
    using Player = PlayerCommonKeys;
    Inject<Lessons>()->MarkFtueKeysAsCompleted({Lessons::TutorialEndKey, Lessons::RefilledFirstCaseKey});
    for (auto* key : {Player::CaseBoostedKey, Player::FirstCollectedTimerKey, Player::FirstCollectedUnlimitedEnergyKey})
        Inject<IOneTimeBool>()->CompleteByKey(key);
}

// Timers of the saved state need the true time. Without an answer the device clock holds until one comes.
static Task<> AwaitNetworkTime() {
    auto sync = Inject<INTPTimeService>()->StartNTPTimeSync();
    co_await Until([sync] { return sync.Done(); }, RealSeconds(2));
}

static Task<> LoadPlayer() {
    Inject<IPlayerDataLoader> player;
    player->SetGameLoadStartTimestamp(TimeUtils::GetCurrentUtcTimestampMillis());
    player->SetPlayerId("local"); // one player for each data folder
    co_await player->LoadPlayerGameState();
    CompleteMissingLessons();
}

Task<> StartGame(std::string scene) {
    Inject<ILoggingService>()->LogInfo("Starting game startup sequence", "Startup");
    Inject<ErrorMonitoringService>()->InitializeMonitoring();
    Inject<IDevicePerformanceService>()->StartMonitoring();
    SerializerSetupUtils::InitializeSerializer();
    co_await AwaitNetworkTime();
    GameDataLoader::LoadGameConfigurations(&*Inject<IRemoteConfiguration>());
    co_await LoadPlayer();
    Inject<SceneDataProvider> scenes;
    scenes->Listen(Scenes::Leaving,
                   [] { Inject<IPlayerSaveManager>()->SaveProgress(SavePriority::High, "OnSceneTransition"); });
    scenes->Listen(Scenes::Entered, [scenes] { scenes->SetCurrentScene(SceneTypeOf(Scenes::Current())); });
    Scenes::Enter(scene.empty() ? BoardScene : scene);
}
