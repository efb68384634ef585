#include "Domains/Challenge/DailyChallengeService.h"
#include "Domains/Challenge/ChallengeRules.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "engine/core/Log.h"

void DailyChallengeService::Start() {
    ChallengeObserver::AddListener<ChallengeEvent::ChallengeUpdated>(this, [this](const ChallengeUpdateData& update) {
        if (auto* challenge = _challenges->GetCurrentDailyChallenge())
            ChallengeRules::Advance(*challenge, update.ChallengeType, update.DeltaValue,
                                    TimeUtils::GetCurrentUtcTimestampMillis());
    });
}

bool DailyChallengeService::IsPlaying() const {
    return IsLoaded() && !_hasNone && _sceneDataProvider->CurrentScene() > SceneType::SplashScreen &&
           _challenges->ChallengeData() && _challenges->IsDailyChallengeEnabled();
}

void DailyChallengeService::Tick(float) {
    if (!IsPlaying()) return;
    PayCompletedTasks();
    auto& challenge = _challenges->ChallengeData()->ActiveChallenge;
    int64_t now = TimeUtils::GetCurrentUtcTimestampMillis();
    if (!ChallengeRules::IsRunning(challenge, now)) return StartNextChallenge();
    if (!_timers->GetTimerById(ExpireTimerName))
        _timers->CreateDateTimer(ExpireTimerName, float(challenge.ExpiryTimestamp - now) / 1000);
}

void DailyChallengeService::TryHandleLobbyLaunch() {
    auto* challenge = _challenges->GetCurrentDailyChallenge();
    if (!IsPlaying() || !challenge || challenge->DidShowOnLaunch || challenge->State != ChallengeState::Active ||
        !ChallengeRules::IsRunning(*challenge, TimeUtils::GetCurrentUtcTimestampMillis()))
        return;
    _popupManager->PresentPopup(PopupType::DailyChallenge); // once it is open it counts as shown
    _playerProgress->SaveProgress(SavePriority::Low, "Daily Challenge Showed on Launch");
}

void DailyChallengeService::StartNextChallenge() {
    auto& challenge = _challenges->ChallengeData()->ActiveChallenge;
    int32_t id = ChallengeRules::NextId(_challenges->Configuration(), challenge.Id);
    _hasNone = id == 0;
    if (_hasNone) return LogError("There is no daily challenge with tasks", "DailyChallengeService");
    challenge = {.Id = id,
                 .ExpiryTimestamp = TimeUtils::GetNextUtc12AtNoonTimestamp(),
                 .Rewards = _noAds->InvalidateRewardsWithNoAdsState(
                     _rewards->GenerateRewardsListFor(*_challenges->GetChallengeConfig(id))),
                 .StartTimestamp = TimeUtils::GetCurrentUtcTimestampMillis()};
    for (auto& setting : _challenges->GetChallengeOptions(id)) {
        auto option = FitToContent(setting);
        challenge.Challenges.push_back({.Id = id,
                                        .OptionId = option.OptionId,
                                        .ChallengeType = option.ChallengeType,
                                        .Target = option.TargetAmount,
                                        .Rewards = _rewards->GenerateRewardsListFor(option)});
    }
    _timers->CancelTimer(ExpireTimerName);
    ChallengeObserver::FireEvent(ChallengeEvent::ChallengeStarted);
}

ChallengeOptionSetting DailyChallengeService::FitToContent(ChallengeOptionSetting option) const {
    auto& replacements = _challenges->Configuration().PiggyChallenges;
    auto piggy = std::ranges::find(replacements, option.ChallengeType, &PiggyChallengeConfig::ReplacementChallengeType);
    if (piggy == replacements.end()) return option;
    if (_sketchBook->IsOutOfContent()) return ChallengeRules::ForPiggy(option, piggy->SmashFactor);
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
        for (auto& reward : task.Rewards) _rewards->CollectReward(reward, {}, "dc_task", RewardPart::DataOnly);
        LogGameEvent("dc_chall_complete", {{"dc_id", challenge.Id}, {"option_id", task.OptionId}});
        _playerProgress->SaveProgress(SavePriority::High, "dc_claim_option");
        ChallengeObserver::FireEvent<ChallengeEvent::ChallengeProgressUpdated>(task);
    }
}

void DailyChallengeService::ClaimChallenge() {
    auto* challenge = _challenges->GetCurrentDailyChallenge();
    if (!challenge || !ChallengeRules::Claim(*challenge, TimeUtils::GetCurrentUtcTimestampMillis())) return;
    for (auto& reward : challenge->Rewards) _rewards->CollectReward(reward, {}, "dc_chest", RewardPart::DataOnly);
    LogGameEvent("dc_claimed", {{"dc_id", challenge->Id}});
    _playerProgress->SaveProgress(SavePriority::High, "dc_claim");
    ChallengeObserver::FireEvent(ChallengeEvent::ChallengeClaimed);
    _popupManager->PresentPopup(PopupType::DailyChallengeComplete);
}
