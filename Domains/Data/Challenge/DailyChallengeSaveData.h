#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

// What a task of the daily challenge counts.
ENUM(ChallengeType, SmashPiggy, SpawnItems, CompleteMerges, CompleteTasks, CompleteEpisodes, DesignSketches,
     RedesignSketches, CompleteOutfits, CompleteSketchbook, CollectCoins, SpendCoins, SpendGems, CollectStars, WatchRV,
     UseCaseBoosters, UseRankUpBoosters, UseTimeSkipBoosters, UseUnlimitedEnergyBoosters, SpinWheels)

// The state of a task, or of the whole challenge. Completed means that the reward is waiting to be claimed.
ENUM(ChallengeState, Active, Completed, Claimed)

struct DailyChallengeSaveItem {
    int32_t Id = 0; // the challenge's id
    int32_t OptionId = 0;
    ::ChallengeType ChallengeType{};
    int32_t Progress = 0;
    int32_t Target = 0;
    ChallengeState State{};
    std::vector<ItemRewardData> Rewards;
    int32_t VisualProgress = 0; // the progress that the bar last showed

    FIELDS(Id, OptionId, ChallengeType, Progress, Target, State, Rewards, VisualProgress)
    bool operator==(const DailyChallengeSaveItem&) const = default;
};

struct DailyChallengeSaveState {
    int32_t Id = 0;
    int64_t ExpiryTimestamp = 0;
    std::vector<DailyChallengeSaveItem> Challenges;
    ChallengeState State{};
    std::vector<ItemRewardData> Rewards; // what the chest contains
    bool IsFirstTime = false;
    int64_t StartTimestamp = 0;
    bool DidShowOnLaunch = false;

    FIELDS(Id, ExpiryTimestamp, Challenges, State, Rewards, IsFirstTime, StartTimestamp, DidShowOnLaunch)
    bool operator==(const DailyChallengeSaveState&) const = default;
};

struct DailyChallengeSaveData {
    DailyChallengeSaveState ActiveChallenge;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;
    std::vector<int64_t> Noons; // the ends of all challenges that were started, the latest last

    FIELDS(ActiveChallenge, PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"), Noons)
    bool operator==(const DailyChallengeSaveData&) const = default;
};
