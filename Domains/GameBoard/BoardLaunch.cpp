#include "Domains/GameBoard/BoardLaunch.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Scene/SceneEvent.h"

void BoardLaunch::Start() {
    SceneObserver::AddListener<SceneEvent::SceneLoaded>(this, &BoardLaunch::ReportVisit);
    BoardObserver::AddListener<BoardEvent::BoardSetup>(this, &BoardLaunch::OnBoardSetup);
}

// Clients who can be served are reported as soon as they appear. The statistics count them for the last visit before
// them, so this one is reported when nobody has appeared yet.
void BoardLaunch::ReportVisit(SceneType scene) {
    if (scene != SceneType::BoardScene) return;
    _playerDataLoader->TryReportGameLoadingTime();
    LogGameEvent("merge_board_start");
}

void BoardLaunch::OnBoardSetup() {
    static constexpr float GameLaunchPopupsDelay = 2;
    static constexpr int32_t FirstEpisodeWithWardrobe = 4; // players may have stored something from here on
    _greetings.Stop();
    _greetings = After(RealSeconds(GameLaunchPopupsDelay), [this] { ShowAppLaunchSequence(); });
    int32_t episode = _currentEpisode->CurrentEpisodeId();
    if (episode >= FirstEpisodeWithWardrobe && episode < _wardrobeConfiguration->MinWardrobeEpisode())
        ConvertStorageItemsToGifts();
}

void BoardLaunch::ShowAppLaunchSequence() {
    if (_sceneDataProvider->CurrentScene() != SceneType::BoardScene) return; // the player has already left
    for (auto* feature : Services::All<IAppLaunchHandler>()) feature->TryHandleAppLaunch();
}

// The wardrobe isn't open in this episode, so the things in it come back as gifts.
void BoardLaunch::ConvertStorageItemsToGifts() {
    auto ids = _storageDataProvider->LogAndDeleteAllStoredItems();
    for (auto id : ids) ItemObserver::FireEvent<ItemEvent::ItemGiftAdded>(id);
    if (!ids.empty()) _saveManager->SaveProgress(SavePriority::Medium, "Converted storage items to gifts");
}
