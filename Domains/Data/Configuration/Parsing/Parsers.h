/*
 * Ties five configuration records to the sheets they come from. File names the sheet, the header
 * constants are the titles of its tables, and the override builds the whole record from them.
 * ReadSheet takes File from the class and calls the override on a default-constructed parser, so a
 * parser has to stay default-constructible and keep both names. Problems in the cells go into the
 * caller's fault list, while the return value carries only the record.
 */
#pragma once
#include "Domains/Data/Configuration/GeneralConfiguration.h"
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"
#include "Domains/Data/FTUE/Configs/FtueConfiguration.h"
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"
#include "Domains/Data/Tasks/Configs/TasksConfiguration.h"

class GeneralConfigurationParser : public BaseCsvParser<GeneralConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::General;
    GeneralConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

class ItemConfigurationParser : public BaseCsvParser<ItemCollectionsConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::AllCollections;
    static constexpr const char* ItemsSectionHeader = "ALL ITEM COLLECTIONS - SETTINGS / VALUES / CASE SETTINGS";
    static constexpr const char* CompleteCollectionSectionHeader = "COMPLETE COLLECTION REWARD";
    static constexpr const char* ItemDepartmentsSectionHeader = "ITEM DEPARTMENTS";
    ItemCollectionsConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

class TasksConfigurationParser : public BaseCsvParser<TasksConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::Tasks;
    /* ReadDataForSection gets this text to look up the table, so rewording the title here means
       rewording it in the sheet too. */
    static constexpr const char* TasksSettingsHeader =
        "TASK SETTINGS / TASK ITEM 1 / TASK ITEM 2 / TASK REWARDS / DPT OVERRIDES";
    /* The rows under this title are reward options, and one episode may have several. The parser
       merges them with the task rows by episode id and derives the episode's RV item from them. */
    static constexpr const char* EpisodeSettingsHeader = "EPISODE SETTINGS / REWARDS";
    TasksConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

class StorylineConfigurationParser : public BaseCsvParser<StorylineConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::Storyline;
    /* Dialogues and triggers both carry a story_id, but the parser returns them as separate lists
       and does not join them. */
    static constexpr const char* StoryDialogsSectionHeader = "STORY DIALOGUES";
    static constexpr const char* StoryTriggersSectionHeader = "STORY TRIGGERS";
    static constexpr const char* StoryCharactersSectionHeader = "CHARACTERS";
    StorylineConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

class FtueConfigurationParser : public BaseCsvParser<FtueConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::FTUE;
    static constexpr const char* DialogsSectionHeader = "INTRO & TUTORIAL DIALOGUES";
    static constexpr const char* InitialBalanceSectionHeader = "CURRENCY INVENTORY";
    static constexpr const char* GridReleaseSectionHeader = "GRID RELEASE";
    static constexpr const char* TaskTriggersSectionHeader = "TASK TRIGGERS";
    static constexpr const char* OnboardingSectionHeader = "ONBOARDING SETTING";
    static constexpr const char* FeaturesReleaseSectionHeader = "FEATURES RELEASE";
    static constexpr const char* CaseProgressionSectionHeader = "CASE PROGRESSION";
    static constexpr const char* ReducedCaseDifficultiesSectionHeader = "REDUCED CASE DIFFICULTY";
    static constexpr const char* ForcedSpawningSectionHeader = "FORCED SPAWNING";
    static constexpr const char* InitialBoardItemsSectionHeader = "ITEM INVENTORY";
    static constexpr const char* PartialStoreSectionHeader = "PARTIAL STORE";
    FtueConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};
