#pragma once
#include "Domains/Data/Challenge/Configs/DailyChallengeConfiguration.h"
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"

// The daily challenge as others see it. nullptr: there is no such thing, or no configuration yet.
class IDailyChallengeDataProvider {
public:
    virtual ~IDailyChallengeDataProvider() = default;
    virtual bool IsDailyChallengeEnabled() const = 0; // from the episode on in which it opens
    virtual int32_t ChallengeCount() const = 0;
    virtual DailyChallengeSaveData* ChallengeData() = 0;
    virtual DailyChallengeSaveState* GetCurrentDailyChallenge() = 0; // an expired one, too
    virtual const ChallengeConfig* GetChallengeConfig(int32_t challengeId) const = 0;
    virtual std::vector<ChallengeOptionSetting> GetChallengeOptions(int32_t challengeId) const = 0;
};
