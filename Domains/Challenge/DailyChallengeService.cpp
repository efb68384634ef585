#include "Domains/Challenge/DailyChallengeService.h"
#include "Domains/Challenge/ChallengePopupData.h"
#include "Domains/Challenge/ChallengeRules.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "DailyChallengeService";

static double HoursSince(int64_t timestamp) {
    return std::nearbyint(std::abs(TimeUtils::GetHoursBetweenTimestampAndNow(timestamp)) * 100) / 100;
}

void DailyChallengeService::Start() {
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, &DailyChallengeService::OnEpisodeStarted);
    ChallengeObserver::AddListener<ChallengeEvent::ChallengeUpdated>(this, [this](const ChallengeUpdateData& update) {
        if (auto* challenge = _challenges->GetCurrentDailyChallenge())
            ChallengeRules::Advance(*challenge, update.ChallengeType, update.DeltaValue,
                                    TimeUtils::GetCurrentUtcTimestampMillis());
    });
}

void DailyChallengeService::OnEpisodeStarted(int32_t episode) {
    if (auto* challenge = _challenges->GetCurrentDailyChallenge()) LeaveOutImpossible(challenge->Challenges);
    _isUnlocking = !_challenges->GetCurrentDailyChallenge() && _challenges->IsDailyChallengeEnabled();
    bool comesNext = _ftueDataProvider->GetEpisodeReleaseForFeature(FeatureType::DailyChallenge) == episode + 1;
    if (comesNext) _assets->DownloadAssetsAsync({AssetPath::DailyChallenge}, {}).Forget();
}

bool DailyChallengeService::IsPlaying() const {
    return IsLoaded() && !_hasNone && _sceneDataProvider->CurrentScene() > SceneType::SplashScreen &&
           _challenges->ChallengeData() && _challenges->IsDailyChallengeEnabled();
}

void DailyChallengeService::Tick(float) {
    if (!IsPlaying()) return;
    PayCompletedTasks();
    auto& record = *_challenges->ChallengeData();
    int64_t noon = TimeUtils::GetNextUtc12AtNoonTimestamp();
    // Players who change the clock get no new challenge.
    if (std::ranges::count(record.Noons, noon)) record.ActiveChallenge.ExpiryTimestamp = noon;
    if (ChallengeRules::IsRunning(record.ActiveChallenge, TimeUtils::GetCurrentUtcTimestampMillis())) {
        if (!std::exchange(_isRunning, true)) LeaveOutImpossible(record.ActiveChallenge.Challenges);
        if (!_timers->GetTimerById(ExpireTimerName)) SetTimer();
    } else if (std::exchange(_isRunning, false)) TellEnd();
    else if (!_pause.Active()) StartNextChallenge();
}

// Shows players that the challenge is over, before the next one begins.
void DailyChallengeService::TellEnd() {
    static constexpr float ChallengeCreationDelaySeconds = 3;
    ChallengeObserver::FireEvent<ChallengeEvent::ChallengeExpired>(_challenges->ChallengeData()->ActiveChallenge);
    _pause = After(GameSeconds(ChallengeCreationDelaySeconds), [] {});
}

void DailyChallengeService::SetTimer() {
    int64_t end = _challenges->ChallengeData()->ActiveChallenge.ExpiryTimestamp;
    _timers->CancelTimer(ExpireTimerName);
    _timers->CreateDateTimer(ExpireTimerName, float(TimeUtils::GetSecondsBetweenTimestampAndUtcNow(end)));
}

bool DailyChallengeService::IsUnseen() const {
    auto* challenge = _challenges->GetCurrentDailyChallenge();
    return IsPlaying() && challenge && challenge->State == ChallengeState::Active && !challenge->DidShowOnLaunch;
}

void DailyChallengeService::Greet(std::string trigger) {
    if (_greeting.Done()) _greeting = GreetWithTasks(std::move(trigger));
}

Task<> DailyChallengeService::GreetWithTasks(std::string trigger) {
    while (IsUnseen() && !_moment->Take(Interruption::Greets)) co_await NextFrame();
    if (IsUnseen())
        _popupManager->PresentPopup(PopupType::DailyChallenge, std::make_shared<ChallengePopupData>(trigger));
}

void DailyChallengeService::StartNextChallenge() {
    auto& challenge = _challenges->ChallengeData()->ActiveChallenge;
    bool hasChest = ChallengeRules::IsClaimable(challenge); // a chest that was earned but not opened
    if (hasChest && !_moment->Take(Interruption::Greets)) return;
    int32_t id = ChallengeRules::NextId(_challenges->Configuration(), challenge.Id);
    _hasNone = id == 0;
    if (_hasNone) return LogError("There is no daily challenge with tasks", LogTag);
    if (challenge.Id > 0) LogInfo(Format("Daily Challenge with id: %d has expired.", int(challenge.Id)), LogTag);
    StartChallenge(id);
}

void DailyChallengeService::StartChallenge(int32_t id) {
    ClaimChallenge();
    static constexpr size_t RememberedNoons = 100;
    auto& record = *_challenges->ChallengeData();
    auto& challenge = record.ActiveChallenge;
    bool isFirst = challenge.Id == 0;
    challenge = MakeChallenge(id);
    record.Noons.push_back(challenge.ExpiryTimestamp);
    if (record.Noons.size() > RememberedNoons) record.Noons.erase(record.Noons.begin());
    challenge.IsFirstTime = std::exchange(_isUnlocking, false);
    challenge.DidShowOnLaunch = isFirst && !challenge.IsFirstTime; // players of older versions know challenges
    SetTimer();
    ChallengeObserver::FireEvent<ChallengeEvent::ChallengeStarted>(challenge);
    if (challenge.IsFirstTime) After(RealSeconds(1), [this] { Greet("dc_start"); });
}

DailyChallengeSaveState DailyChallengeService::MakeChallenge(int32_t id) const {
    DailyChallengeSaveState challenge{
        .Id = id,
        .ExpiryTimestamp = TimeUtils::GetNextUtc12AtNoonTimestamp(),
        .Rewards = _noAds->InvalidateRewardsWithNoAdsState(
            _rewards->GenerateRewardsListFor(_challenges->GetChallengeConfig(id)->Rewards())),
        .StartTimestamp = TimeUtils::GetCurrentUtcTimestampMillis()};
    for (auto& setting : _challenges->GetChallengeOptions(id)) {
        auto option = FitToContent(setting);
        challenge.Challenges.push_back({.Id = id,
                                        .OptionId = option.OptionId,
                                        .ChallengeType = option.ChallengeType,
                                        .Target = option.TargetAmount,
                                        .Rewards = _rewards->GenerateRewardsListFor(option.Rewards())});
    }
    LeaveOutImpossible(challenge.Challenges);
    return challenge;
}

bool DailyChallengeService::HasSketches() const {
    return !_sketchBook->IsOutOfContent() && _sketchBook->TotalSketchesToCompleteContent() > 0;
}

// The last client may be served during a challenge. An update may bring new sketches, and there is no piggy bank until
// they are drawn.
void DailyChallengeService::LeaveOutImpossible(std::vector<DailyChallengeSaveItem>& tasks) const {
    if (HasSketches()) ChallengeRules::LeaveOutPiggy(tasks);
    if (_tasks->IsOutOfContent()) ChallengeRules::LeaveOutClients(tasks, _challenges->Configuration().LateChallenges);
}

ChallengeOptionSetting DailyChallengeService::FitToContent(ChallengeOptionSetting option) const {
    auto* piggy = FindBy(_challenges->Configuration().PiggyChallenges, &PiggyChallengeConfig::ReplacementChallengeType,
                         option.ChallengeType);
    if (!piggy) return option;
    if (!HasSketches()) return ChallengeRules::ForPiggy(option, piggy->SmashFactor);
    if (option.ChallengeType == ChallengeType::DesignSketches)
        return ChallengeRules::ScaledTo(option, _sketchBook->TotalSketchesToCompleteContent());
    if (option.ChallengeType == ChallengeType::CompleteOutfits)
        return ChallengeRules::ScaledTo(option, _sketchBook->TotalOutfitsToCompleteContent());
    return option;
}

void DailyChallengeService::PayCompletedTasks() {
    auto& challenge = _challenges->ChallengeData()->ActiveChallenge;
    for (size_t i = 0; i < challenge.Challenges.size(); ++i) {
        auto task = challenge.Challenges[i];
        if (!ChallengeRules::ClaimOption(challenge, task.OptionId)) continue;
        _saver->ChangeUnplayed([&] {
            for (auto& reward : task.Rewards) _rewards->CollectReward(reward, {}, "dc_task", RewardPart::DataOnly);
        });
        LogGameEvent(
            "dc_chall_complete",
            {{"dc_id", challenge.Id}, {"option_id", task.OptionId}, {"hours", HoursSince(challenge.StartTimestamp)}});
        _playerProgress->SaveProgress(SavePriority::High, "dc_claim_option");
        ChallengeObserver::FireEvent<ChallengeEvent::ChallengeProgressUpdated>(task);
    }
}

void DailyChallengeService::ClaimChallenge() {
    auto* challenge = _challenges->GetCurrentDailyChallenge();
    if (!challenge || !ChallengeRules::Claim(*challenge)) return;
    // Meanwhile, players may have bought "No Ads".
    challenge->Rewards = _noAds->InvalidateRewardsWithNoAdsState(challenge->Rewards);
    _saver->ChangeUnplayed([&] {
        for (auto& reward : challenge->Rewards) _rewards->CollectReward(reward, {}, "dc", RewardPart::DataOnly);
    });
    LogGameEvent("dc_claimed", {{"dc_id", challenge->Id}});
    LogGameEvent("dc_complete", {{"dc_id", challenge->Id}, {"hours", HoursSince(challenge->StartTimestamp)}});
    _playerProgress->SaveProgress(SavePriority::High, "dc_claim");
    ChallengeObserver::FireEvent(ChallengeEvent::ChallengeClaimed);
    _popupManager->PresentPopup(PopupType::DailyChallengeComplete,
                                std::make_shared<ChallengeChestPopupData>(challenge->Id, challenge->Rewards));
}
