/*
 * Pairs each sheet's file name with the parser that reads it, and opens a sheet by that name. The
 * table is built on the first call and then shared.
 */
#include "Domains/Data/Configuration/ConfigFileName.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"

template <class Parser> static ConfigFileName::Entry EntryOf() {
    // One parser exists per parser type. It is static because the entry keeps only a reference to
    // it.
    static const Parser parser;
    return {Parser::File, parser};
}

std::span<const ConfigFileName::Entry> ConfigFileName::ConfigParserMap() {
    // Static, since the returned span only points to these entries.
    static const Entry sheets[] = {
        EntryOf<DailyCalendarConfigurationParser>(), EntryOf<FtueConfigurationParser>(),
        EntryOf<GeneralConfigurationParser>(),       EntryOf<ItemConfigurationParser>(),
        EntryOf<NotificationConfigurationParser>(),  EntryOf<StoreConfigurationParser>(),
        EntryOf<SketchBookConfigurationParser>(),    EntryOf<TasksConfigurationParser>(),
        EntryOf<StorylineConfigurationParser>(),     EntryOf<DailyChallengeConfigurationParser>(),
        EntryOf<SpinWheelConfigurationParser>(),
    };
    return sheets;
}

Sheet OpenSheet(std::string_view file) {
    // The name "StoreNew" leads to sheets/StoreNew.csv.
    return {file, ReadFile(ContentFolders::Find("sheets/" + std::string(file) + ".csv")).value()};
}
