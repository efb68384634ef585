#include "Domains/Challenge/DailyChallengeDataProvider.h"
#include "Domains/Challenge/ChallengeRules.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

bool DailyChallengeDataProvider::HasChallenge() const {
    return _record && ChallengeRules::IsValid(_record->ActiveChallenge);
}

bool DailyChallengeDataProvider::IsDailyChallengeEnabled() const {
    return HasChallenge() ||
           _ftueDataProvider->IsFeatureActive(FeatureType::DailyChallenge, _tasksDataProvider->CurrentEpisodeId());
}

DailyChallengeSaveState* DailyChallengeDataProvider::GetCurrentDailyChallenge() {
    return HasChallenge() ? &_record->ActiveChallenge : nullptr;
}

const ChallengeConfig* DailyChallengeDataProvider::GetChallengeConfig(int32_t challengeId) const {
    return FindBy(_config.DailyChallengesConfigs, &ChallengeConfig::Id, challengeId);
}

std::vector<ChallengeOptionSetting> DailyChallengeDataProvider::GetChallengeOptions(int32_t challengeId) const {
    std::vector<ChallengeOptionSetting> options;
    std::ranges::copy_if(_config.DailyChallengesOptions, std::back_inserter(options),
                         [=](auto& option) { return option.Id == challengeId; });
    std::ranges::sort(options, {}, &ChallengeOptionSetting::OptionId);
    return options;
}

std::string DailyChallengeDataProvider::DescriptionOf(ChallengeType type) const {
    auto* task = FindBy(_config.DailyChallengesTaskConfigs, &ChallengeTaskConfig::ChallengeType, type);
    return task ? task->Description : "Unknown task";
}
