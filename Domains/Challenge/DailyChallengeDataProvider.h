#pragma once
#include "Domains/Data/Challenge/IDailyChallengeDataProvider.h"
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Core/StoredWaits.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

// All challenges of the sheet, and the player's current one.
class DailyChallengeDataProvider : public Service,
                                   public IDailyChallengeDataProvider,
                                   public ISavedDataLoader<DailyChallengeSaveData> {
public:
    void LoadConfiguration(DailyChallengeConfiguration configuration) { _config = std::move(configuration); }
    void LoadSavedData(DailyChallengeSaveData& record) override {
        _record = &record;
        if (record.Noons.empty()) record.Noons = {record.ActiveChallenge.ExpiryTimestamp}; // saved by an older version
        StoredWaits::LimitToNoon(record.ActiveChallenge.ExpiryTimestamp);
    }
    const DailyChallengeConfiguration& Configuration() const { return _config; }

    bool IsDailyChallengeEnabled() const override;
    int32_t ChallengeCount() const override { return int32_t(_config.DailyChallengesConfigs.size()); }
    DailyChallengeSaveData* ChallengeData() override { return _record; }
    DailyChallengeSaveState* GetCurrentDailyChallenge() override;
    const ChallengeConfig* GetChallengeConfig(int32_t challengeId) const override;
    std::vector<ChallengeOptionSetting> GetChallengeOptions(int32_t challengeId) const override;
    std::string DescriptionOf(ChallengeType type) const;

private:
    bool HasChallenge() const;

    DailyChallengeConfiguration _config;
    DailyChallengeSaveData* _record = nullptr;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
};
