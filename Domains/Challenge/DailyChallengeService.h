#pragma once
#include "Domains/Challenge/ChallengeEvent.h"
#include "Domains/Challenge/DailyChallengeDataProvider.h"
#include "Domains/Data/Assets/IAssetsManager.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Store/INoAdsDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

// Starts a new challenge every noon. Pays a task in the frame after it is done. If the game ends before that, it pays
// at the next start.
class DailyChallengeService : public Service,
                              public SheetLoader<DailyChallengeConfigurationParser>,
                              public IAppLaunchHandler,
                              public ILobbyLaunchHandler {
public:
    static constexpr const char* ExpireTimerName = "DailyChallengeExpireTimer";

    void Start() override;
    void Tick(float) override;
    void TryHandleAppLaunch() override { Greet("launch"); }
    void TryHandleLobbyLaunch() override { Greet("launch"); }
    void StartNextChallenge();
    void ClaimChallenge();                                   // pays the chest at once, then shows it
    void StartChallenge(int32_t id);                         // replaces the current challenge and pays its chest
    DailyChallengeSaveState MakeChallenge(int32_t id) const; // ends at the next noon; nothing is done yet

private:
    void TakeConfiguration(DailyChallengeConfiguration configuration, const IRemoteConfiguration*) override {
        _challenges->LoadConfiguration(std::move(configuration));
    }
    void OnEpisodeStarted(int32_t episode);
    bool IsPlaying() const;
    bool IsUnseen() const;
    void Greet(std::string trigger); // shows the popup once for each challenge
    Task<> GreetWithTasks(std::string trigger);
    void TellEnd();
    void SetTimer();
    bool HasSketches() const; // whether any are left to buy
    void LeaveOutImpossible(std::vector<DailyChallengeSaveItem>& tasks) const;
    ChallengeOptionSetting FitToContent(ChallengeOptionSetting option) const;
    void PayCompletedTasks();

    bool _hasNone = false;     // the sheet has no challenge
    bool _isUnlocking = false; // the episode that introduces challenges has just begun
    bool _isRunning = false;   // a challenge has been running since the game started
    Task<> _greeting;
    Running _pause; // the wait before the next challenge
    Inject<DailyChallengeDataProvider> _challenges;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IAssetsManager> _assets;
    Inject<IItemsRewardsController> _rewards;
    Inject<INoAdsDataProvider> _noAds;
    Inject<ISketchBookDataProvider> _sketchBook;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<ITimerService> _timers;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<IPlayerStateSaver> _saver;
    Inject<ITasksDataProvider> _tasks;
};
