/*
 * Turns the calendar sheet into a DailyCalendarConfiguration. Each map ties column titles to
 * members of a row's record, and the parser reads two tables with them. Both write into the same
 * list of faults, and a missing table gives an empty list instead of ending the parsing.
 */
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"
#include "Domains/Data/Items/TypeConverters/ItemCells.h"

static const SheetMap<DailyCalendarSettings> DailyCalendarSettingsMap = {
    {"rc_id", &DailyCalendarSettings::Id},
    {"rc_name", &DailyCalendarSettings::Name},
    {"option_id", &DailyCalendarSettings::OptionId},
    {"coins", &DailyCalendarSettings::Coins},
    {"gems", &DailyCalendarSettings::Gems},
    {"item_type", &DailyCalendarSettings::ItemType, ItemCollectionGroupTypeConverter{}},
    {"item_rank", &DailyCalendarSettings::ItemRank, ZeroIfEmpty{}},
    {"d7_item_type", &DailyCalendarSettings::D7ItemType, ItemCollectionGroupTypeConverter{}},
    {"d7_item_rank", &DailyCalendarSettings::D7ItemRank, ZeroIfEmpty{}},
    {"rv_item_type", &DailyCalendarSettings::RvItemType, ItemCollectionGroupTypeConverter{}},
    {"rv_item_rank", &DailyCalendarSettings::RvItemRank, ZeroIfEmpty{}},
};

static const SheetMap<WeeklyCalendarSettings> WeeklyCalendarSettingsMap = {
    {"rc_id", &WeeklyCalendarSettings::Id},
    {"item_type", &WeeklyCalendarSettings::ItemType, ItemCollectionGroupTypeConverter{}},
    {"item_rank", &WeeklyCalendarSettings::ItemRank, ZeroIfEmpty{}},
};

DailyCalendarConfiguration DailyCalendarConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                                            SheetFaults& faults) const {
    // The lists are matched with the members by position, so the daily table has to come first.
    // The braces also fix the order of reading: faults of the daily table are listed before those
    // of the weekly one.
    return {ReadDataForSection(sheet, DailyCalendarSettingsHeader, DailyCalendarSettingsMap, faults),
            ReadDataForSection(sheet, WeeklyCalendarHeader, WeeklyCalendarSettingsMap, faults)};
}

// Compiles ReadSheet for this parser here, as other files see only its declaration.
COMPILE_SHEET(DailyCalendarConfigurationParser)
