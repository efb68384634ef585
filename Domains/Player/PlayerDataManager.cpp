#include "Domains/Player/PlayerDataManager.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Currency/IInitialBalanceProvider.h"
#include "Domains/Data/Player/SavedPart.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"

#include <random>

static constexpr const char* LogTag = "PlayerDataManager";

// ---- loading

// If the copy can't be used, the log already says why.
static void TellAnswer(CloudCopy::Answer answer) {
    using enum CloudCopy::Answer;
    if (answer == Failed) LogInfo("Failed to sync with Firestore: no answer", LogTag);
    else LogInfo(answer == None ? "Remote data not found" : "Remote data found", LogTag);
}

Task<> PlayerDataManager::LoadPlayerGameState() {
    auto local = LoadRecordFrom<GameState>(*_persistentDataManager, PlayerDataSaveLocations::Game);
    bool hasGame = local && !local->YieldsToCloud;
    // Without a game on this device it waits longer, because the cloud may have the player's whole game.
    auto cloud = co_await AskCloud(_fireStoreService->Patience() + (hasGame ? 0 : 6));
    auto answer = cloud.Kind;
    TellAnswer(answer);
    if (answer != CloudCopy::Answer::Copy && local && local->YieldsToCloud)
        if (auto newer = LoadRecordFrom<GameState>(*_persistentDataManager, PlayerDataSaveLocations::Newer))
            cloud = {CloudCopy::Answer::Copy, std::move(*newer)};
    auto now = TimeUtils::GetCurrentUtcTimestampMillis();
    _run = std::random_device()(); // differs on each device, even if a test repeats all other random numbers
    TakeOver(ChooseState(std::move(local), cloud, {_playerId, _gameState.PlayerAdId, _version, now, _run}));
    StartSession();
    Heed(answer);
    if (_isFirstSession) SetUpNewPlayer();
    _gameState.OneTimeFlags.GenerateWithKeys(false, PlayerCommonKeys::All);
    InitDataProviders();
    if (_isFirstSession) ReportFirstBalances();
    _progress = ProgressOf(_gameState); // features may just have added what is new in an update
    _isInitialized = true;
    _applicationLifeCycleService->RegisterHandler(this);
    SaveProgress(true);
    Listen(_fireStoreService->AnotherDeviceSaved, &PlayerDataManager::AskCloudAgain);
    if (answer == CloudCopy::Answer::Failed) AskCloudAgain();
}

Task<CloudCopy> PlayerDataManager::AskCloud(float atMost) {
    auto answer = _fireStoreService->LoadUserData();
    co_await Until([answer] { return answer.Done(); }, RealSeconds(atMost));
    try {
        if (answer.Done()) co_return co_await answer;
    } catch (const std::exception& fault) { LogWarning(std::string("The cloud copy: ") + fault.what(), LogTag); }
    co_return CloudCopy{CloudCopy::Answer::Failed, {}};
}

void PlayerDataManager::Heed(CloudCopy::Answer answer) {
    _updatesCloud = MayReplace(answer, _gameState);
    KeepSessionStart(_gameState, _sessionStart, answer);
    if (answer != CloudCopy::Answer::Newer) return;
    _saveManager->SaveProgress(SavePriority::High, "An update is needed"); // the game may be killed before it is played
    NeedsUpdate();
}

void PlayerDataManager::StartSession() {
    _sessionStart = {LastMoment(_gameState), _gameState.UpdateTimeUtc, TimeUtils::GetCurrentUtcTimestampMillis()};
}

// Players who leave the game open may go on elsewhere. A last move in the future comes from a wrong clock. While the
// game waits for the cloud's copy, the session stays, because the copy has to be compared with the game at its start.
void PlayerDataManager::NoteAbsence() {
    static constexpr int64_t Longest = 600'000; // ms without a move
    auto pause = TimeUtils::GetCurrentUtcTimestampMillis() - _gameState.UpdateTimeUtc;
    if (_updatesCloud && (pause < 0 || pause > Longest)) StartSession();
}

void PlayerDataManager::OnReturnedFromBackground(float secondsAway) {
    static constexpr float EnoughToPlayElsewhere = 10;
    StartSession();
    if (secondsAway >= EnoughToPlayElsewhere) AskCloudAgain();
}

void PlayerDataManager::AskCloudAgain() {
    _question.Cancel();
    _question = AwaitCloud();
}

// Sends nothing until the cloud has answered, because its copy may be newer.
Task<> PlayerDataManager::AwaitCloud() {
    static constexpr float Pause = 30, LongestAnswer = 60; // seconds
    NoteAbsence();
    _updatesCloud = false;
    auto cloud = co_await AskCloud(LongestAnswer);
    while (cloud.Kind == CloudCopy::Answer::Failed) {
        co_await RealSeconds(Pause);
        cloud = co_await AskCloud(LongestAnswer);
    }
    _gameState.YieldsToCloud =
        YieldsToCloud(_gameState, cloud, _sessionStart, TimeUtils::GetCurrentUtcTimestampMillis());
    Heed(cloud.Kind);
    if (!_updatesCloud) LogWarning("The cloud's copy stays as it is during this run", LogTag);
    else if (cloud.Kind == CloudCopy::Answer::Copy) {
        if (HasNewProgress(cloud.State, _gameState)) KeepReplacedGame(cloud.State);
        Replace(cloud.State, _gameState);
    }
    if (_updatesCloud) CloudMerged();
    bool isReplaced = _gameState.YieldsToCloud && cloud.Kind == CloudCopy::Answer::Copy;
    if (isReplaced) co_await _persistentDataManager->SaveToAsync(PlayerDataSaveLocations::Newer, ToBytes(cloud.State));
    co_await SaveNow();
    if (isReplaced) PlayedElsewhere();
}

void PlayerDataManager::KeepReplacedGame(const GameState& state) {
    LogWarning("Another device was played, too. The older game is kept in a file of its own", LogTag);
    _persistentDataManager->SaveToAsync(PlayerDataSaveLocations::Replaced, ToBytes(state)).Forget();
}

void PlayerDataManager::TakeOver(ChosenState chosen) {
    _gameState = std::move(chosen.State);
    _isFirstSession = chosen.IsNewPlayer;
    if (chosen.ReplacedGame) KeepReplacedGame(*chosen.ReplacedGame);
    if (chosen.IsNewPlayer) LogInfo("Game new user detected", LogTag);
    if (chosen.UpgradedFrom)
        LogInfo(Format("Upgrading user at episode:%d from version %s to %s", _gameState.PlayerHistory.CurrentEpisodeId,
                       chosen.UpgradedFrom->c_str(), _version.c_str()),
                LogTag);
    if (!chosen.MismatchedPlayerId.empty()) {
        LogWarning("Player id mismatch detected: old id: " + chosen.MismatchedPlayerId + ", new id: " + _playerId,
                   LogTag);
        LogGameEvent("player_id_mismatch", {{"old_id", chosen.MismatchedPlayerId}, {"new_id", _playerId}});
    }
    if (chosen.IsFromCloud) LogInfo("Firestore had a more updated version of user state", LogTag);
    LogInfo("Loaded game state with purchase history: " +
                std::to_string(_gameState.StoreSaveData.StorePurchaseHistory.PurchasedProducts.size()),
            LogTag);
}

// Runs before the features get their records, so that they start with the right amounts.
void PlayerDataManager::SetUpNewPlayer() {
    for (auto* wardrobe : Services::All<IWardrobeConfiguration>())
        if (wardrobe->MaxWardrobeSlots() > 0) _gameState.BoardSaveData.SetStorageCapacity(wardrobe->MaxWardrobeSlots());
    for (auto& currency : EnumTableOf<CurrencyType>().Members) {
        uint32_t amount = 0;
        for (auto* provider : Services::All<IInitialBalanceProvider>())
            amount = provider->GetInitialBalanceForCurrency(CurrencyType(currency.Value)).value_or(amount);
        _gameState.UserBalance.CurrenciesBalance[CurrencyType(currency.Value)] = amount;
        LogGameEvent("FTUE_SC_earn", {{"currency", StringUtils::ToLower(currency.Name)},
                                      {"amount", amount},
                                      {"sc_source", "ftue"},
                                      {"episode", _gameState.TasksSaveData.CurrentEpisodeId}});
    }
}

// The amounts that a new player starts with count as earned.
void PlayerDataManager::ReportFirstBalances() {
    for (auto currency : {CurrencyType::Gems, CurrencyType::Coins})
        CurrencyObserver::FireEvent<CurrencyEvent::ReportUpdate>(
            currency, int32_t(_gameState.UserBalance.CurrenciesBalance[currency]));
}

template <class Record> static void GiveToLoaders(Record& record) {
    for (auto* loader : Services::All<ISavedDataLoader<Record>>()) loader->LoadSavedData(record);
}

// The order matters: items need the flags. The board needs the tasks, because the episode decides how cases charge.
void PlayerDataManager::InitDataProviders() {
    GiveToLoaders(_gameState); // for features that must prepare before the others
    for (auto* part : Services::All<ISavedPart>()) part->LoadPart(_gameState.Parts);
    GiveToLoaders(_gameState.TutorialSaveData);
    GiveToLoaders(_gameState.UserBalance);
    GiveToLoaders(_gameState.OneTimeFlags);
    GiveToLoaders(_gameState.TasksSaveData);
    GiveToLoaders(_gameState.BoardSaveData);
    GiveToLoaders(_gameState.GiftsSavedData);
    GiveToLoaders(_gameState.NotificationSavedData);
    GiveToLoaders(_gameState.PiggyBankSaveData);
    GiveToLoaders(_gameState.SketchBookSaveData);
    GiveToLoaders(_gameState.StoreSaveData);
    GiveToLoaders(_gameState.CalendarSaveData);
    GiveToLoaders(_gameState.PlayerHistory);
    GiveToLoaders(_gameState.DailyChallengeSaveData);
}

// ---- saving

bool PlayerDataManager::MaySave() const { return _isInitialized && !_saveManager->IsSaveLocked(); }

bool PlayerDataManager::SaveProgress(bool withRemote) {
    if (!MaySave() || _sceneDataProvider->CurrentScene() <= SceneType::SplashScreen) return false;
    SaveGame(withRemote).Forget();
    return true;
}

Task<bool> PlayerDataManager::SaveNow() {
    if (!MaySave()) co_return false;
    auto saved = SaveGame(true);
    _fireStoreService->Send();
    co_return co_await saved;
}

// Runs after the game is saved, because older games kept some flags in the preferences, and these have moved there.
static void SavePreferences() {
    for (auto* preferences : {&Preferences::Plain(), &Preferences::Secret()}) preferences->Save();
}

std::string PlayerDataManager::StateToSave() {
    for (auto* updater : Services::All<ISavedDataUpdater>()) updater->UpdateSavedData();
    for (auto* part : Services::All<ISavedPart>()) part->SavePart(_gameState.Parts);
    _gameState.PlayerHistory.CurrentEpisodeId = _gameState.TasksSaveData.CurrentEpisodeId;
    _gameState.PlayerHistory.CurrentSketchBookID = _gameState.SketchBookSaveData.CurrentSketchBookID;
    NoteProgress();
    return ToBytes(_gameState);
}

void PlayerDataManager::NoteProgress() {
    auto progress = ProgressOf(_gameState);
    if (std::exchange(_progress, progress) == progress) return;
    NoteAbsence();
    AddMoment(_gameState, _run, TimeUtils::GetCurrentUtcTimestampMillis());
}

void PlayerDataManager::ChangeUnplayed(const std::function<void()>& change) {
    NoteProgress();
    change();
    auto before = std::exchange(_progress, ProgressOf(_gameState));
    bool isPayment = _progress.Purchases != before.Purchases; // it follows the player, whichever game wins
    if (!isPayment) NoteUnplayedReward(_gameState, TimeUtils::GetCurrentUtcTimestampMillis());
}

bool PlayerDataManager::WasPlayed() {
    NoteProgress();
    return LastMoment(_gameState) != _sessionStart.Moment;
}

Task<bool> PlayerDataManager::SaveGame(bool withRemote) {
    auto bytes = StateToSave();
    if (withRemote && _updatesCloud) _fireStoreService->SaveUserState(_gameState);
    auto result = co_await _persistentDataManager->SaveToAsync(PlayerDataSaveLocations::Game, std::move(bytes));
    if (result.Success) SavePreferences();
    else _saveManager->SaveProgress(SavePriority::Low, "Last save failed");
    Saved(result.Success);
    co_return result.Success;
}

void PlayerDataManager::OnFocusChanged(bool hasFocus) {
    if (!hasFocus) SaveProgress(true);
}

void PlayerDataManager::OnQuitting() {
    if (!MaySave()) return;
    auto bytes = StateToSave();
    if (_updatesCloud) _fireStoreService->SaveUserState(_gameState);
    auto result = _persistentDataManager->SaveToAsyncOnExit(PlayerDataSaveLocations::Game, std::move(bytes));
    if (result.Success) SavePreferences();
}

// ---- reports

void PlayerDataManager::TryReportGameLoadingTime() {
    if (_gameLoadStartTimestamp <= 0) return;
    auto ms = Clocks::UncorrectedNow() - std::exchange(_gameLoadStartTimestamp, 0);
    double seconds = double(ms) / 1000;
    LogGameEvent("loading_time", {{"seconds", seconds}});
    if (IsCompletedKey(PlayerCommonKeys::FirstTimePlayDoneKey)) return;
    LogGameEvent("first_open", {{"seconds", seconds}});
    CompleteByKey(PlayerCommonKeys::FirstTimePlayDoneKey);
}
