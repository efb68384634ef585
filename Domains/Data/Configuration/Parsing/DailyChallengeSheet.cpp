/*
 * Reads the five tables of the daily challenges into one DailyChallengeConfiguration. A map for
 * each table ties its columns to a record, and the tables refer to each other through shared
 * columns: chall_id stands in four of them, dc_id in the options and the settings. Nothing here
 * checks that an id used in one table exists in another.
 */
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"
#include "Domains/Data/Items/TypeConverters/ItemCells.h"

// A converter gets the row beside its cell, so a member such as ItemRewards can be filled from
// several columns.
static const SheetMap<ChallengeOptionSetting> ChallengeOptionSettingMap = {
    {"dc_id", &ChallengeOptionSetting::Id},
    {"option_id", &ChallengeOptionSetting::OptionId},
    {"chall_id", &ChallengeOptionSetting::ChallengeType},
    {"chall_x", &ChallengeOptionSetting::TargetAmount},
    {"coins", &ChallengeOptionSetting::Coins},
    {"gems", &ChallengeOptionSetting::Gems},
    {"energy", &ChallengeOptionSetting::Energy},
    {"", &ChallengeOptionSetting::ItemRewards, ItemGroupRankAmountsConverter{}},
};

static const SheetMap<ChallengeTaskConfig> ChallengeConfigMap = {
    {"chall_id", &ChallengeTaskConfig::ChallengeType},
    {"chall_text", &ChallengeTaskConfig::Description},
    {"chall_icon", &ChallengeTaskConfig::Icon},
};

static const SheetMap<ChallengeConfig> ChallengeRewardsConfigMap = {
    {"dc_id", &ChallengeConfig::Id},
    {"spin", &ChallengeConfig::Spins},
    {"h_noads", &ChallengeConfig::NoAdsHours},
    {"", &ChallengeConfig::ItemRewards, ItemGroupRanksConverter{}},
};

// Here chall_id fills ReplacementChallengeType, not ChallengeType as in the other tables.
static const SheetMap<PiggyChallengeConfig> PiggyChallengeConfigMap = {
    {"chall_id", &PiggyChallengeConfig::ReplacementChallengeType},
    {"piggy_x", &PiggyChallengeConfig::SmashFactor},
};

static const SheetMap<LateChallengeConfig> LateChallengeConfigMap = {
    {"chall_id", &LateChallengeConfig::ChallengeType},
    {"chall_x", &LateChallengeConfig::TargetAmount},
};

DailyChallengeConfiguration
DailyChallengeConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const {
    // The order follows the members of the configuration, not the constants in the header, where
    // the options come before the tasks. Each list has its own row type, so two swapped lines
    // don't compile.
    return {ReadDataForSection(sheet, ChallengesTasksSectionHeader, ChallengeConfigMap, faults),
            ReadDataForSection(sheet, ChallengesOptionsSectionHeader, ChallengeOptionSettingMap, faults),
            ReadDataForSection(sheet, ChallengesConfigsSectionHeader, ChallengeRewardsConfigMap, faults),
            ReadDataForSection(sheet, PiggyChallengesSectionHeader, PiggyChallengeConfigMap, faults),
            ReadDataForSection(sheet, LateChallengesSectionHeader, LateChallengeConfigMap, faults)};
}

COMPILE_SHEET(DailyChallengeConfigurationParser)
