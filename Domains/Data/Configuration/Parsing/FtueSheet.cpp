#include "Domains/Data/Configuration/Parsing/Parsers.h"

namespace {

struct BoardCell { // column and row
    bool operator()(const SheetRow&, std::string_view cell, Int2& value) const {
        return CellToInt2(cell, value) && value.X >= 0 && value.Y >= 0;
    }
};

} // namespace

static const SheetMap<FtueDialogSetting> dialogMap = {
    {"text_id", &FtueDialogSetting::Id},
    {"event", &FtueDialogSetting::EventTrigger},
    {"text", &FtueDialogSetting::DialogText},
    {"char_id", &FtueDialogSetting::CharacterId},
};

static const SheetMap<CurrencyInitialSetting> balanceMap = {
    {"currency", &CurrencyInitialSetting::CurrencyType, KnownName{}},
    {"amount", &CurrencyInitialSetting::Amount},
};

static const SheetMap<FtueGridUnlockSetting> boxMap = {
    {"box_id", &FtueGridUnlockSetting::BoxId},
    {"coordinates", &FtueGridUnlockSetting::Coordinates, BoardCell{}},
    {"episode_release", &FtueGridUnlockSetting::UnlockEpisode},
    {"task_release", &FtueGridUnlockSetting::UnlockTask},
    {"asset_id", &FtueGridUnlockSetting::ArtAsset},
};

static const SheetMap<FtueTaskTrigger> triggerMap = {
    {"episode_id", &FtueTaskTrigger::EpisodeId},
    {"option_id", &FtueTaskTrigger::OptionId},
    {"option_trigger", &FtueTaskTrigger::OptionTriggerId},
};

static const SheetMap<FtueOnboardingSetting> onboardingMap = {
    {"order", &FtueOnboardingSetting::Order},
    {"event_name", &FtueOnboardingSetting::EventKey},
    {"dependency_events", &FtueOnboardingSetting::EventDependencies},
    {"task_episode_id", &FtueOnboardingSetting::TaskEpisodeId},
    {"task_option_id", &FtueOnboardingSetting::TaskOptionId},
};

static const SheetMap<FeatureReleaseConfig> featureMap = {
    {"feature", &FeatureReleaseConfig::FeatureType, KnownName{}},
    {"episode_release", &FeatureReleaseConfig::EpisodeId},
};

static const SheetMap<FtueCaseProgression> progressionMap = {
    {"case_id", &FtueCaseProgression::CaseId},
    {"max_episode_id", &FtueCaseProgression::MaxEpisodeId},
    {"max_task_option", &FtueCaseProgression::MaxTaskOptionId},
    {"main_collection_id", &FtueCaseProgression::MainCollectionId},
};

static const SheetMap<ReducedCaseDifficulty> difficultyMap = {
    {"episode_id", &ReducedCaseDifficulty::EpisodeId},
    {"skip_recharge_gems", &ReducedCaseDifficulty::SkipRechargeGems, PercentageConverter{}},
    {"gem_decrease_rate_sec", &ReducedCaseDifficulty::GemDecreaseRateSec, PercentageConverter{}},
    {"round1_charge_sec", &ReducedCaseDifficulty::Round1ChargeFactor, PercentageConverter{}},
    {"case_output", &ReducedCaseDifficulty::CaseOutputFactor, PercentageConverter{}},
};

static const SheetMap<FtueForcedSpawningSetting> spawningMap = {
    {"case_id", &FtueForcedSpawningSetting::CaseId},
    {"spawn_id", &FtueForcedSpawningSetting::SpawnId},
    {"item_name", &FtueForcedSpawningSetting::ItemName},
    {"item_id", &FtueForcedSpawningSetting::ItemId},
};

static const SheetMap<FtueBoardItemSetting> boardItemMap = {
    {"item_name", &FtueBoardItemSetting::ItemName},
    {"item_id", &FtueBoardItemSetting::ItemId},
    {"x_y", &FtueBoardItemSetting::Coordinates, BoardCell{}},
};

static const SheetMap<PartialStore> partialStoreMap = {
    {"exc_section_id", &PartialStore::ExclusionSectionIds},
    {"triggers", &PartialStore::TriggersCount},
};

FtueConfiguration ParseFtueSheet(const Sheet& sheet, SheetFaults& faults) {
    FtueConfiguration lessons;
    lessons.DialogSettings = ReadSection(sheet, "INTRO & TUTORIAL DIALOGUES", dialogMap, faults);
    lessons.InitialBalance = ReadSection(sheet, "CURRENCY INVENTORY", balanceMap, faults);
    lessons.GridUnlockSettings = ReadSection(sheet, "GRID RELEASE", boxMap, faults);
    lessons.TaskTriggers = ReadSection(sheet, "TASK TRIGGERS", triggerMap, faults);
    lessons.OnboardingSettings = ReadSection(sheet, "ONBOARDING SETTING", onboardingMap, faults);
    lessons.FeatureReleaseConfigs = ReadSection(sheet, "FEATURES RELEASE", featureMap, faults);
    lessons.FtueCaseProgressions = ReadSection(sheet, "CASE PROGRESSION", progressionMap, faults);
    lessons.ReducedCaseDifficulties = ReadSection(sheet, "REDUCED CASE DIFFICULTY", difficultyMap, faults);
    lessons.ForcedSpawningSettings = ReadSection(sheet, "FORCED SPAWNING", spawningMap, faults);
    lessons.InitialBoardItems = ReadSection(sheet, "ITEM INVENTORY", boardItemMap, faults);
    lessons.PartialStore = ReadFirstRow(sheet, "PARTIAL STORE", partialStoreMap, faults).value_or(PartialStore());
    return lessons;
}
