/*
 * Reads the sheet for the start of the game: dialogs, first balance, board, releases of features
 * and the easier first cases. Each table has a map from columns to members, and the parser fills
 * the configuration one member at a time. The tables don't depend on each other, so a fault in one
 * leaves the rest usable. PartialStore is the exception in form: it is one record, not a list.
 */
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"

namespace {

// Accepts a pair of numbers if neither is negative: column 0 and row 0 pass, column 3 and row -1
// don't. There is no upper limit here, as the size of the board isn't known. The pair may already
// be written to `value` when the answer is false, so a caller has to go by the answer.
struct BoardCell { // column and row
    bool operator()(const SheetRow&, std::string_view cell, Int2& value) const {
        // The conversion has to come first: X and Y are looked at only if it succeeded.
        return CellToInt2(cell, value) && value.X >= 0 && value.Y >= 0;
    }
};

} // namespace

static const SheetMap<FtueDialogSetting> FtueDialogSettingMap = {
    {"text_id", &FtueDialogSetting::Id},
    {"event", &FtueDialogSetting::EventTrigger},
    {"text", &FtueDialogSetting::DialogText},
    {"char_id", &FtueDialogSetting::CharacterId},
};

// KnownName makes an unknown currency a mistake in its row, so that an amount can't end up with
// some other currency.
static const SheetMap<CurrencyInitialSetting> CurrencyInitialSettingMap = {
    {"currency", &CurrencyInitialSetting::CurrencyType, KnownName{}},
    {"amount", &CurrencyInitialSetting::Amount},
};

// Coordinates goes through BoardCell, so a box with a negative column or row is refused with its
// row.
static const SheetMap<FtueGridUnlockSetting> FtueGridUnlockSettingMap = {
    {"box_id", &FtueGridUnlockSetting::BoxId},
    {"coordinates", &FtueGridUnlockSetting::Coordinates, BoardCell{}},
    {"episode_release", &FtueGridUnlockSetting::UnlockEpisode},
    {"task_release", &FtueGridUnlockSetting::UnlockTask},
    {"asset_id", &FtueGridUnlockSetting::ArtAsset},
};

static const SheetMap<FtueTaskTrigger> FtueTaskTriggerMap = {
    {"episode_id", &FtueTaskTrigger::EpisodeId},
    {"option_id", &FtueTaskTrigger::OptionId},
    {"option_trigger", &FtueTaskTrigger::OptionTriggerId},
};

static const SheetMap<FtueOnboardingSetting> FtueOnboardingSettingMap = {
    {"order", &FtueOnboardingSetting::Order},
    {"event_name", &FtueOnboardingSetting::EventKey},
    {"dependency_events", &FtueOnboardingSetting::EventDependencies},
    {"task_episode_id", &FtueOnboardingSetting::TaskEpisodeId},
    {"task_option_id", &FtueOnboardingSetting::TaskOptionId},
};

// The feature has to be a known member too. A misspelled one is reported as a fault of the sheet
// instead of passing unnoticed.
static const SheetMap<FeatureReleaseConfig> FeatureReleaseConfigMap = {
    {"feature", &FeatureReleaseConfig::FeatureType, KnownName{}},
    {"episode_release", &FeatureReleaseConfig::EpisodeId},
};

static const SheetMap<FtueCaseProgression> FtueCaseProgressionMap = {
    {"case_id", &FtueCaseProgression::CaseId},
    {"max_episode_id", &FtueCaseProgression::MaxEpisodeId},
    {"max_task_option", &FtueCaseProgression::MaxTaskOptionId},
    {"main_collection_id", &FtueCaseProgression::MainCollectionId},
};

// The last four titles also stand in the items sheet, but mean something else there.
// ItemsSheet.cpp reads them as plain amounts of a case; here they pass through PercentageConverter
// and mostly fill factors. Don't share one map between the two.
static const SheetMap<ReducedCaseDifficulty> ReducedCaseDifficultyMap = {
    {"episode_id", &ReducedCaseDifficulty::EpisodeId},
    {"skip_recharge_gems", &ReducedCaseDifficulty::SkipRechargeGems, PercentageConverter{}},
    {"gem_decrease_rate_sec", &ReducedCaseDifficulty::GemDecreaseRateSec, PercentageConverter{}},
    {"round1_charge_sec", &ReducedCaseDifficulty::Round1ChargeFactor, PercentageConverter{}},
    {"case_output", &ReducedCaseDifficulty::CaseOutputFactor, PercentageConverter{}},
};

static const SheetMap<FtueForcedSpawningSetting> FtueForcedSpawningSettingMap = {
    {"case_id", &FtueForcedSpawningSetting::CaseId},
    {"spawn_id", &FtueForcedSpawningSetting::SpawnId},
    {"item_name", &FtueForcedSpawningSetting::ItemName},
    {"item_id", &FtueForcedSpawningSetting::ItemId},
};

// The column is called x_y here and coordinates in the table of boxes, but both follow the same
// rule of BoardCell.
static const SheetMap<FtueBoardItemSetting> FtueBoardItemSettingMap = {
    {"item_name", &FtueBoardItemSetting::ItemName},
    {"item_id", &FtueBoardItemSetting::ItemId},
    {"x_y", &FtueBoardItemSetting::Coordinates, BoardCell{}},
};

static const SheetMap<PartialStore> PartialStoreMap = {
    {"exc_section_id", &PartialStore::ExclusionSectionIds},
    {"triggers", &PartialStore::TriggersCount},
};

FtueConfiguration FtueConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                          SheetFaults& faults) const {
    // Members are filled by name, so the order of the tables below decides only the order of the
    // faults.
    FtueConfiguration lessons;
    lessons.DialogSettings = ReadDataForSection(sheet, DialogsSectionHeader, FtueDialogSettingMap, faults);
    lessons.InitialBalance = ReadDataForSection(sheet, InitialBalanceSectionHeader, CurrencyInitialSettingMap, faults);
    lessons.GridUnlockSettings = ReadDataForSection(sheet, GridReleaseSectionHeader, FtueGridUnlockSettingMap, faults);
    lessons.TaskTriggers = ReadDataForSection(sheet, TaskTriggersSectionHeader, FtueTaskTriggerMap, faults);
    lessons.OnboardingSettings = ReadDataForSection(sheet, OnboardingSectionHeader, FtueOnboardingSettingMap, faults);
    lessons.FeatureReleaseConfigs =
        ReadDataForSection(sheet, FeaturesReleaseSectionHeader, FeatureReleaseConfigMap, faults);
    lessons.FtueCaseProgressions =
        ReadDataForSection(sheet, CaseProgressionSectionHeader, FtueCaseProgressionMap, faults);
    lessons.ReducedCaseDifficulties =
        ReadDataForSection(sheet, ReducedCaseDifficultiesSectionHeader, ReducedCaseDifficultyMap, faults);
    lessons.ForcedSpawningSettings =
        ReadDataForSection(sheet, ForcedSpawningSectionHeader, FtueForcedSpawningSettingMap, faults);
    lessons.InitialBoardItems =
        ReadDataForSection(sheet, InitialBoardItemsSectionHeader, FtueBoardItemSettingMap, faults);
    // ReadFirstRow gives nothing if the table is missing or has no readable row, and then a
    // default PartialStore is used. With three readable rows the first one is taken and a single
    // fault asks to remove the others. Unreadable rows are dropped before that, so if the first
    // row is broken, the second one counts.
    lessons.PartialStore =
        ReadFirstRow(sheet, PartialStoreSectionHeader, PartialStoreMap, faults).value_or(PartialStore());
    return lessons;
}

// Needed once for each parser: it compiles ReadSheet for it, which is kept out of the other files
// because it takes long.
COMPILE_SHEET(FtueConfigurationParser)
