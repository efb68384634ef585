#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/Player/IFireStoreService.h"
#include "Domains/Data/Player/IPersistentDataManager.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Player/StateChoice.h"

// Holds the player's game while it runs: loads it at the start, gives each record to the feature that uses it, and
// saves everything. Nothing is saved before every feature has its record, or outside the studio and the board.
class PlayerDataManager : public Service,
                          public IPlayerDataLoader,
                          public IPlayerDataManager,
                          public IOneTimeBool,
                          public IPlayerIdentify,
                          public ICloudGame,
                          public IPlayerStateSaver,
                          public IPlayerBehavior,
                          public IStartupStep,
                          public IApplicationPauseHandler,
                          public IApplicationFocusHandler,
                          public IApplicationQuitHandler,
                          public IReturnedFromBackgroundHandler {
public:
    explicit PlayerDataManager(std::string version) : _version(std::move(version)) {}

    StartupPhase Phase() const override { return StartupPhase::GameStateLoad; }
    std::string NeededBecause() const override {
        return "Your saved game is there, but it can't be opened right now. Nothing is lost: we'll try again.";
    }
    Task<> Prepare(Progress) override { return LoadPlayerGameState(); }
    void SetPlayerId(const std::string& playerId) override {
        _playerId = playerId;
        Identified();
    }
    void SetPlayerGoogleAdId(const std::string& playerAdId) override { _gameState.PlayerAdId = playerAdId; }
    Task<> LoadPlayerGameState() override;
    void SetGameLoadStartTimestamp(int64_t ms) override { _gameLoadStartTimestamp = ms; }
    void TryReportGameLoadingTime() override;

    bool SaveProgress(bool withRemote) override;
    Task<bool> SaveNow() override;
    Task<bool> SaveGame(bool withRemote); // returns true once the game is on the disk
    void ChangeUnplayed(const std::function<void()>& change) override;
    bool WasPlayed(); // whether the player has played since the start or the last absence

    bool IsFirstSession() const override { return _isFirstSession; }
    bool IsCloudMerged() const override { return _updatesCloud; }
    const std::string& PlayerId() const override { return _playerId; }
    const std::string& PlayerAdId() const override { return _gameState.PlayerAdId; }
    ::PlayerHistory& History() override { return _gameState.PlayerHistory; }
    void CompleteByKey(const std::string& key) override { _gameState.OneTimeFlags.CompleteByKey(key); }
    bool IsCompletedKey(const std::string& key) override { return _gameState.OneTimeFlags.IsCompletedKey(key); }
    void ResetByKey(const std::string& key) override { _gameState.OneTimeFlags.ResetByKey(key); }

    void OnPauseChanged(bool) override { SaveProgress(true); }
    void OnFocusChanged(bool hasFocus) override;
    void OnQuitting() override;
    void OnReturnedFromBackground(float secondsAway) override;

    Event<> PlayedElsewhere; // the next start continues another device's game
    Event<> NeedsUpdate;     // fires when a newer version has saved the cloud's game

private:
    Task<CloudCopy> AskCloud(float atMost);
    void Heed(CloudCopy::Answer answer);
    void StartSession();
    void NoteAbsence();
    void AskCloudAgain();
    Task<> AwaitCloud();
    void TakeOver(ChosenState chosen);
    void KeepReplacedGame(const GameState& state);
    void SetUpNewPlayer();
    void ReportFirstBalances();
    void InitDataProviders();
    bool MaySave() const;
    void NoteProgress();
    std::string StateToSave();

    std::string _version, _playerId;
    GameState _gameState;
    PlayerProgress _progress; // the progress at the last save
    uint32_t _run = 0;        // a random number for this run of the program
    SessionStart _sessionStart;
    Task<> _question;
    bool _isFirstSession = false, _isInitialized = false, _updatesCloud = false;
    int64_t _gameLoadStartTimestamp = 0;

    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
    Inject<IPersistentDataManager> _persistentDataManager;
    Inject<IPlayerSaveManager> _saveManager;
    Inject<IFireStoreService> _fireStoreService;
    Inject<ISceneDataProvider> _sceneDataProvider;
};
