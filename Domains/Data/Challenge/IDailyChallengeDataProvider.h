#pragma once
#include "Domains/Data/Challenge/Configs/DailyChallengeConfiguration.h"
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"

// What other features need to know about the daily challenge. nullptr: no such entry, or not loaded yet.
class IDailyChallengeDataProvider {
public:
    virtual ~IDailyChallengeDataProvider() = default;
    // True from the episode on that introduces challenges. If a designer moves it to a later one, players who have
    // begun a challenge go on.
    virtual bool IsDailyChallengeEnabled() const = 0;
    virtual int32_t ChallengeCount() const = 0;
    virtual DailyChallengeSaveData* ChallengeData() = 0;
    virtual DailyChallengeSaveState* GetCurrentDailyChallenge() = 0; // may be an expired challenge
    virtual const ChallengeConfig* GetChallengeConfig(int32_t challengeId) const = 0;
    virtual std::vector<ChallengeOptionSetting> GetChallengeOptions(int32_t challengeId) const = 0;
};
