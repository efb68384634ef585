/*
 * Reads the sketchbook sheet into three lists: the page options, the rewards for a book and the
 * rewards for a page. Each list has its own column map, and the rows stay flat, so an option row
 * repeats its book and page ids instead of sitting inside a parent. Nothing here joins the lists;
 * the shared sb_id and page_id columns are what relates them.
 */
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"
#include "Domains/Data/Items/TypeConverters/ItemCells.h"

// Of these columns only tall_frame names a converter; the others rely on the map's default
// conversion for the member's type.
static const SheetMap<SketchBookSettings> SketchBookSettingsMap = {
    {"sb_id", &SketchBookSettings::BookId},
    {"sb_name", &SketchBookSettings::BookName},
    {"page_id", &SketchBookSettings::PageId},
    {"page_name", &SketchBookSettings::PageName},
    {"option_id", &SketchBookSettings::OptionId},
    {"option_name", &SketchBookSettings::OptionName},
    {"page_display_name", &SketchBookSettings::PageDisplayName},
    {"option_display_name", &SketchBookSettings::OptionDisplayName},
    {"tall_frame", &SketchBookSettings::IsTallFrame, ZeroIfEmpty{}},
    {"set_id", &SketchBookSettings::SetId},
    {"sketch_id", &SketchBookSettings::SketchId},
    {"sketch_xp", &SketchBookSettings::SketchXp},
    {"square_ids", &SketchBookSettings::Designs},
    {"redesign_coins", &SketchBookSettings::RedesignCoins},
    {"design_text", &SketchBookSettings::DesignText},
    {"episode_id", &SketchBookSettings::EpisodeId},
    {"outfit_id", &SketchBookSettings::OutfitId},
};

// The item type has a converter, while the rank beside it uses the default conversion. The
// converter for ItemRewards receives the row as well as the cell.
static const SheetMap<SketchPageRewardsSettings> SketchPageRewardsMap = {
    {"sb_id", &SketchPageRewardsSettings::BookId},
    {"page_id", &SketchPageRewardsSettings::PageId},
    {"coins", &SketchPageRewardsSettings::Coins},
    {"gems", &SketchPageRewardsSettings::Gems},
    {"energy", &SketchPageRewardsSettings::Energy},
    {"rv_item_rank", &SketchPageRewardsSettings::RvItemRank},
    {"rv_item_type", &SketchPageRewardsSettings::RvItemType, ItemCollectionGroupTypeConverter{}},
    {"", &SketchPageRewardsSettings::ItemRewards, ItemCollectionRanksConverter{}},
};

// Has the reward columns of the page map but no page_id, since a row here stands for a whole book.
// The two maps are independent, so a new reward column has to be added to both.
static const SheetMap<SketchBookRewardsSettings> SketchBookRewardsMap = {
    {"sb_id", &SketchBookRewardsSettings::BookId},
    {"coins", &SketchBookRewardsSettings::Coins},
    {"gems", &SketchBookRewardsSettings::Gems},
    {"energy", &SketchBookRewardsSettings::Energy},
    {"rv_item_rank", &SketchBookRewardsSettings::RvItemRank},
    {"rv_item_type", &SketchBookRewardsSettings::RvItemType, ItemCollectionGroupTypeConverter{}},
    {"", &SketchBookRewardsSettings::ItemRewards, ItemCollectionRanksConverter{}},
};

SketchBookConfiguration SketchBookConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                                      SheetFaults& faults) const {
    // The lists fill the configuration by position: book rewards come before page rewards, the
    // reverse of the order of the maps above.
    return {ReadDataForSection(sheet, SketchbookSettingsHeader, SketchBookSettingsMap, faults),
            ReadDataForSection(sheet, SketchbookRewardsHeader, SketchBookRewardsMap, faults),
            ReadDataForSection(sheet, SketchbookPageRewardsHeader, SketchPageRewardsMap, faults)};
}

COMPILE_SHEET(SketchBookConfigurationParser)
