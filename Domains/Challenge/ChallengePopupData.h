#pragma once
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"
#include "Domains/Data/Popups/PopupData.h"

// The challenge's popups get copies of their data, because the next challenge may start while they are open.
class ChallengePopupData : public PopupData {
public:
    explicit ChallengePopupData(std::string triggerName, std::optional<DailyChallengeSaveState> madeUp = {})
        : TriggerName(std::move(triggerName)), MadeUp(std::move(madeUp)) {}
    std::string TriggerName;                       // for analytics
    std::optional<DailyChallengeSaveState> MadeUp; // for developers: shown instead of the player's challenge
};

class ChallengeOptionPopupData : public PopupData {
public:
    explicit ChallengeOptionPopupData(DailyChallengeSaveItem task) : Task(std::move(task)) {}
    DailyChallengeSaveItem Task;
};

class ChallengeChestPopupData : public PopupData {
public:
    ChallengeChestPopupData(int32_t challengeId, std::vector<ItemRewardData> rewards)
        : ChallengeId(challengeId), Rewards(std::move(rewards)) {}
    int32_t ChallengeId;
    std::vector<ItemRewardData> Rewards;
};
