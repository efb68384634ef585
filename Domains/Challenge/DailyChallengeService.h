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

// A new challenge every noon. A task is paid in the frame after it is done, and one that a closed game left unpaid with
// the next start.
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
    void ClaimChallenge();                                   // the chest: paid at once, then shown
    void StartChallenge(int32_t id);                         // in place of the current one, whose chest is paid
    DailyChallengeSaveState MakeChallenge(int32_t id) const; // until noon, with nothing done

private:
    void TakeConfiguration(DailyChallengeConfiguration configuration, const IRemoteConfiguration*) override {
        _challenges->LoadConfiguration(std::move(configuration));
    }
    void OnEpisodeStarted(int32_t episode);
    bool IsPlaying() const;
    bool IsUnseen() const;
    void Greet(std::string trigger); // once a challenge
    Task<> GreetWithTasks(std::string trigger);
    void TellEnd();
    void SetTimer();
    ChallengeOptionSetting FitToContent(ChallengeOptionSetting option) const;
    void PayCompletedTasks();

    bool _hasNone = false;     // nothing is configured
    bool _isUnlocking = false; // the episode has just begun that brings the first one
    bool _isRunning = false;   // a challenge, while the player is there
    Task<> _greeting;
    Running _pause; // before the next one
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
    Inject<ITasksDataProvider> _tasks;
};
