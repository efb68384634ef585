#include "Domains/Challenge/DailyChallengeDataProvider.h"
#include "Domains/Challenge/ChallengeRules.h"

bool DailyChallengeDataProvider::IsDailyChallengeEnabled() const {
    return _ftueDataProvider->IsFeatureActive(FeatureType::DailyChallenge, _tasksDataProvider->CurrentEpisodeId());
}

DailyChallengeSaveState* DailyChallengeDataProvider::GetCurrentDailyChallenge() {
    return _record && ChallengeRules::IsValid(_record->ActiveChallenge) ? &_record->ActiveChallenge : nullptr;
}

const ChallengeConfig* DailyChallengeDataProvider::GetChallengeConfig(int32_t challengeId) const {
    auto found = std::ranges::find(_config.DailyChallengesConfigs, challengeId, &ChallengeConfig::Id);
    return found == _config.DailyChallengesConfigs.end() ? nullptr : &*found;
}

std::vector<ChallengeOptionSetting> DailyChallengeDataProvider::GetChallengeOptions(int32_t challengeId) const {
    std::vector<ChallengeOptionSetting> options;
    std::ranges::copy_if(_config.DailyChallengesOptions, std::back_inserter(options),
                         [=](auto& option) { return option.Id == challengeId; });
    std::ranges::sort(options, {}, &ChallengeOptionSetting::OptionId);
    return options;
}

std::string DailyChallengeDataProvider::DescriptionOf(ChallengeType type) const {
    auto found = std::ranges::find(_config.DailyChallengesTaskConfigs, type, &ChallengeTaskConfig::ChallengeType);
    return found == _config.DailyChallengesTaskConfigs.end() ? "Unknown task" : found->Description;
}
