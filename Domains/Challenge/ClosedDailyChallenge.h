#pragma once
#include "Domains/Data/Challenge/IDailyChallengeDataProvider.h"

// Answers until there are daily challenges.
class ClosedDailyChallenge : public Service, public IDailyChallengeDataProvider {
public:
    bool IsDailyChallengeEnabled() const override { return false; }
    int32_t ChallengeCount() const override { return 0; }
    DailyChallengeSaveData* ChallengeData() override { return nullptr; }
    DailyChallengeSaveState* GetCurrentDailyChallenge() override { return nullptr; }
    const ChallengeConfig* GetChallengeConfig(int32_t) const override { return nullptr; }
    std::vector<ChallengeOptionSetting> GetChallengeOptions(int32_t) const override { return {}; }
};
