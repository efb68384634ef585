#pragma once
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"
#include "Domains/Data/Items/ItemRewards.h"

// The text and the icon of a kind of task.
struct ChallengeTaskConfig {
    ::ChallengeType ChallengeType{};
    std::string Description;
    std::string Icon;
    FIELDS(ChallengeType, Description, Icon)
    bool operator==(const ChallengeTaskConfig&) const = default;
};

// One task of a challenge and its reward.
struct ChallengeOptionSetting {
    int32_t Id = 0; // the challenge's id
    int32_t OptionId = 0;
    ::ChallengeType ChallengeType{};
    int32_t TargetAmount = 0;
    std::optional<int32_t> Coins, Energy, Gems;
    std::vector<ItemTypeRankAmount> ItemRewards;
    FIELDS(Id, OptionId, ChallengeType, TargetAmount, Coins, Energy, Gems, ItemRewards)
    bool operator==(const ChallengeOptionSetting&) const = default;
    ::ItemRewards Rewards() const { return {.TypeRanks = ItemRewards, .Coins = Coins, .Gems = Gems, .Energy = Energy}; }
};

// One challenge with the contents of its chest.
struct ChallengeConfig {
    int32_t Id = 0;
    std::optional<int32_t> Spins; // not given, because the wheel counts its turns itself
    std::optional<int32_t> NoAdsHours;
    std::vector<ItemTypeRankAmount> ItemRewards;
    FIELDS(Id, Spins, NoAdsHours, ItemRewards)
    bool operator==(const ChallengeConfig&) const = default;
    ::ItemRewards Rewards() const { return {.TypeRanks = ItemRewards, .NoAdsHours = NoAdsHours}; }
};

// When there is nothing left to sketch, tasks of this kind become tasks for the piggy bank.
struct PiggyChallengeConfig {
    ChallengeType ReplacementChallengeType{};
    Decimal SmashFactor; // a part of the target
    FIELDS(ReplacementChallengeType, SmashFactor)
    bool operator==(const PiggyChallengeConfig&) const = default;
};

// Replaces a task that needs clients or stars. After the last episode, there are neither.
struct LateChallengeConfig {
    ::ChallengeType ChallengeType{};
    int32_t TargetAmount = 0;
    FIELDS(ChallengeType, TargetAmount)
    bool operator==(const LateChallengeConfig&) const = default;
};

struct DailyChallengeConfiguration {
    std::vector<ChallengeTaskConfig> DailyChallengesTaskConfigs;
    std::vector<ChallengeOptionSetting> DailyChallengesOptions;
    std::vector<ChallengeConfig> DailyChallengesConfigs;
    std::vector<PiggyChallengeConfig> PiggyChallenges;
    std::vector<LateChallengeConfig> LateChallenges;
    FIELDS(DailyChallengesTaskConfigs, DailyChallengesOptions, DailyChallengesConfigs, PiggyChallenges, LateChallenges)
    bool operator==(const DailyChallengeConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<DailyChallengeConfiguration>(); // compiled once, with its parser
