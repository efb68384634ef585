#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"
#include "Domains/Data/FTUE/FeatureType.h"

// How much of a currency new players have.
struct CurrencyInitialSetting {
    ::CurrencyType CurrencyType{};
    int32_t Amount = 0;
    FIELDS(CurrencyType, Amount)
    bool operator==(const CurrencyInitialSetting&) const = default;
};

struct FeatureReleaseConfig {
    ::FeatureType FeatureType{};
    int32_t EpisodeId = 0; // the first episode with this feature
    FIELDS(FeatureType, EpisodeId)
    bool operator==(const FeatureReleaseConfig&) const = default;
};

// One item on the board of new players.
struct FtueBoardItemSetting {
    std::string ItemName; // only helps the designer
    int32_t ItemId = 0;
    Int2 Coordinates;
    FIELDS(ItemName, ItemId, Coordinates)
    bool operator==(const FtueBoardItemSetting&) const = default;
};

// A case that gives only one collection at first.
struct FtueCaseProgression {
    int32_t CaseId = 0;
    int32_t MaxEpisodeId = 0;
    int32_t MaxTaskOptionId = 0; // last task of that episode before the case gives everything; 0: already at its start
    int32_t MainCollectionId = 0;
    FIELDS(CaseId, MaxEpisodeId, MaxTaskOptionId, MainCollectionId)
    bool operator==(const FtueCaseProgression&) const = default;
};

// One line of a lesson.
struct FtueDialogSetting {
    int32_t Id = 0; // gives the order of a lesson's lines
    std::string EventTrigger;
    std::string DialogText;
    std::string CharacterId; // the character and the number of the picture: 1_2
    FIELDS(Id, EventTrigger, DialogText, CharacterId)
    bool operator==(const FtueDialogSetting&) const = default;
};

struct FtueForcedSpawningSetting {
    int32_t SpawnId = 0;
    int32_t CaseId = 0;
    std::string ItemName;
    int32_t ItemId = 0;
    FIELDS(SpawnId, CaseId, ItemName, ItemId)
    bool operator==(const FtueForcedSpawningSetting&) const = default;
};

// A locked box. It opens with a task of an episode, or with the episode if no task is given.
struct FtueGridUnlockSetting {
    int32_t BoxId = 0;
    Int2 Coordinates;
    int32_t UnlockEpisode = 0;
    std::optional<int32_t> UnlockTask;
    int16_t ArtAsset = 0;
    FIELDS(BoxId, Coordinates, UnlockEpisode, UnlockTask, ArtAsset)
    bool operator==(const FtueGridUnlockSetting&) const = default;
};

// One step of the main lesson.
struct FtueOnboardingSetting {
    int32_t Order = 0;
    std::string EventKey;
    std::vector<std::string> EventDependencies; // steps that have to be done before
    std::optional<int32_t> TaskEpisodeId, TaskOptionId;
    FIELDS(Order, EventKey, EventDependencies, TaskEpisodeId, TaskOptionId)
    bool operator==(const FtueOnboardingSetting&) const = default;
};

// A task that appears only when another one is done.
struct FtueTaskTrigger {
    int32_t EpisodeId = 0;
    int32_t OptionId = 0;
    int32_t OptionTriggerId = 0; // the task that has to be done before; 0: none
    FIELDS(EpisodeId, OptionId, OptionTriggerId)
    bool operator==(const FtueTaskTrigger&) const = default;
    std::pair<int32_t, int32_t> Key() const { return {EpisodeId, OptionId}; }
};

struct PartialStore {
    std::vector<int32_t> ExclusionSectionIds;
    int32_t TriggersCount = 0; // the first visits to the store, which show less
    FIELDS(ExclusionSectionIds, TriggersCount)
    bool operator==(const PartialStore&) const = default;
};

// Factors that make cases easier in one of the first episodes.
struct ReducedCaseDifficulty {
    int32_t EpisodeId = 0;
    float SkipRechargeGems = 0;
    float GemDecreaseRateSec = 0;
    float Round1ChargeFactor = 0;
    float CaseOutputFactor = 0;
    FIELDS(EpisodeId, SkipRechargeGems, GemDecreaseRateSec, Round1ChargeFactor, CaseOutputFactor)
    bool operator==(const ReducedCaseDifficulty&) const = default;
};

// All settings of the first episodes and the lessons.
struct FtueConfiguration {
    std::vector<CurrencyInitialSetting> InitialBalance;
    std::vector<FtueBoardItemSetting> InitialBoardItems;
    std::vector<ReducedCaseDifficulty> ReducedCaseDifficulties;
    std::vector<FtueTaskTrigger> TaskTriggers;
    std::vector<FtueDialogSetting> DialogSettings;
    std::vector<FtueForcedSpawningSetting> ForcedSpawningSettings;
    std::vector<FtueGridUnlockSetting> GridUnlockSettings;
    ::PartialStore PartialStore;
    std::vector<FeatureReleaseConfig> FeatureReleaseConfigs;
    std::vector<FtueOnboardingSetting> OnboardingSettings;
    std::vector<FtueCaseProgression> FtueCaseProgressions;

    FIELDS(InitialBalance, InitialBoardItems, ReducedCaseDifficulties, TaskTriggers, DialogSettings,
           ForcedSpawningSettings, GridUnlockSettings, PartialStore, FeatureReleaseConfigs, OnboardingSettings,
           FtueCaseProgressions)
    bool operator==(const FtueConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<FtueConfiguration>(); // compiled once, with its sheet
