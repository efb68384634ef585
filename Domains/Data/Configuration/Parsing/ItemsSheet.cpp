/*
 * Reads the items sheet, in which one table mixes several kinds of items. AddItem looks at a few
 * cells of a row to find its kind, then Add reads the whole row with the map of that kind and
 * appends it to the matching list. The maps build on each other, from the plain item to the case.
 * The two smaller tables, for completed collections and departments, are read the usual way
 * afterwards.
 */
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"
#include "Domains/Data/Items/TypeConverters/ItemCells.h"

// The columns that all kinds share. The maps below start from this one, so a column added here
// reaches them too. They have to stay below it: static objects of a file are initialized in the
// order of their definitions, and a map above would start from one that doesn't exist yet.
static const SheetMap<ItemConfig> ItemConfigurationMap = {
    {"dpt_id", &ItemConfig::ItemDepartmentType},
    {"dpt_name", &ItemConfig::DepartmentName},
    {"item_type", &ItemConfig::ItemType, ItemCollectionGroupTypeConverter{}},
    {"coll_id", &ItemConfig::ItemCollectionType},
    {"coll_name", &ItemConfig::CollectionName},
    {"coll_display_name", &ItemConfig::CollectionDisplayName},
    {"item_id", &ItemConfig::ID},
    {"item_name", &ItemConfig::ItemName},
    {"item_rank", &ItemConfig::Rank, ZeroIfEmpty{}},
    {"item_display_name", &ItemConfig::DisplayName},
    {"value", &ItemConfig::Value, ZeroIfEmpty{}},
    {"sale_value", &ItemConfig::SaleValue, ZeroIfEmpty{}},
    {"unmerge_gems", &ItemConfig::UnmergeGemsCost, ZeroIfEmpty{}},
};

static const SheetMap<BoosterItemConfig> BoosterItemConfigMap{
    ItemConfigurationMap, {{"case_output", &BoosterItemConfig::ItemOutput, ZeroIfEmpty{}}}};

// Here case_output is read without ZeroIfEmpty, unlike for boosters. AddItem uses the maps built
// on this one only for rows whose output is above 0.
static const SheetMap<SpawningItemConfig> SpawningItemConfigMap{
    ItemConfigurationMap,
    {
        {"case_output", &SpawningItemConfig::ItemOutput},
        {"", &SpawningItemConfig::CaseSpawnData, CaseOutputsConverter{}},
    }};
// Gift packs and goody bags add no columns. They still need maps of their own, because Add takes
// the type of the item and of its list from the map.
static const SheetMap<GiftPackItemConfig> GiftPackItemConfigMap{SpawningItemConfigMap, {}};
static const SheetMap<GoodyBagItemConfig> GoodyBagItemConfigMap{SpawningItemConfigMap, {}};
// The price for skipping has no ZeroIfEmpty, unlike the times below it: a row becomes a case only
// with a price above 0.
static const SheetMap<CaseItemConfig> CaseItemConfigurationMap{
    SpawningItemConfigMap,
    {
        {"skip_recharge_gems", &CaseItemConfig::SkipRechargeGems},
        {"gem_decrease_rate_sec", &CaseItemConfig::GemsDecreaseRateSeconds, ZeroIfEmpty{}},
        {"round1_charge_sec", &CaseItemConfig::RoundOneChargeSeconds, ZeroIfEmpty{}},
        {"full_charge_sec", &CaseItemConfig::FullChargeSeconds, ZeroIfEmpty{}},
    }};

static const SheetMap<CollectionCompleteSetting> CollectionCompleteRewardConfigMap = {
    {"coll_id", &CollectionCompleteSetting::ItemCollectionType},
    {"coll_name", &CollectionCompleteSetting::CollectionName},
    {"ranks", &CollectionCompleteSetting::MaxRank},
    {"gem_reward", &CollectionCompleteSetting::GemRewards},
};

static const SheetMap<ItemDepartmentSetting> ItemDepartmentSettingMap = {
    {"dpt_id", &ItemDepartmentSetting::DepartmentType},
    {"dpt_name", &ItemDepartmentSetting::DepartmentName},
    {"dpt_icon", &ItemDepartmentSetting::DepartmentIcon},
};

// The item is made anew for each row and appended only if the whole row could be read. Otherwise
// `fault` carries the reason back to the caller and no half-filled item gets into the list.
template <class Item>
static void Add(const SheetRow& row, const SheetMap<Item>& map, std::vector<Item>& items, std::string& fault) {
    Item item;
    if (map.Read(row, item, fault)) items.push_back(std::move(item));
}

// The cells of a row decide which kind of item it is. An empty price for skipping isn't the same as a price of 0.
static void AddItem(const SheetRow& row, ItemCollectionsConfiguration& items, std::string& fault) {
    // -1 stands for no price, so that an empty cell can be told from a price of 0, which marks a
    // gift pack.
    int32_t output = 0, skipPrice = -1;
    ItemDepartmentType department{};
    ItemCollectionGroupType group{};
    row.Read("case_output", output);
    row.Read("skip_recharge_gems", skipPrice);
    row.Read("dpt_id", department);
    // A missing column is passed on as empty text, so that no null cell is dereferenced. The
    // result isn't needed here: Add reads the same column again with the same converter and
    // reports a bad cell.
    ItemCollectionGroupTypeConverter{}(row, row.Cell("item_type") ? *row.Cell("item_type") : "", group);
    bool isBag = group == ItemCollectionGroupType::GoodyBags, gives = output > 0;
    auto skip = row.Cell("skip_recharge_gems");
    // Both have to fit: a booster group in another department doesn't count as a booster.
    bool isBooster = department == ItemDepartmentType::Currency &&
                     (group == ItemCollectionGroupType::Boosters || group == ItemCollectionGroupType::SpecialBoosters);
    // The first match wins. With an output of 5, a goody bag with an empty price is a bag, another
    // item with price 20 a case, and one with price 0 a gift pack. Boosters are tested before gift
    // packs, so a booster with output 5 and price 0 stays a booster. What is left becomes a plain
    // item: everything else without an output, a bag with price 20, or another item with an output
    // but no price.
    if (gives && isBag && skip && skip->empty())
        Add(row, GoodyBagItemConfigMap, items.GoodyBagsItemConfigurations, fault);
    else if (gives && !isBag && skipPrice > 0) Add(row, CaseItemConfigurationMap, items.CaseItemConfigurations, fault);
    else if (isBooster) Add(row, BoosterItemConfigMap, items.BoosterItemConfigurations, fault);
    else if (gives && skipPrice == 0) Add(row, GiftPackItemConfigMap, items.GiftPackItemConfigurations, fault);
    else Add(row, ItemConfigurationMap, items.ItemConfigurations, fault);
}

ItemCollectionsConfiguration ItemConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                                     SheetFaults& faults) const {
    ItemCollectionsConfiguration items;
    // If the table is missing, FindSection has already reported it. The item lists stay empty and
    // the other two tables are still read.
    if (auto section = FindSection(sheet, ItemsSectionHeader, faults)) {
        // Cases have all columns of the other kinds.
        FindMissingColumns(*section, CaseItemConfigurationMap.Columns(), faults);
        // ReadDataForSection can't be used here, because it reads all rows of a table with one
        // map. Each list keeps the order of the sheet, but the order between items of different
        // kinds is lost.
        for (auto& line : section->Lines) {
            // Fresh for every row, so that a mistake in one row isn't reported again for the next.
            std::string fault;
            AddItem(section->Row(line), items, fault);
            if (!fault.empty()) faults.push_back(section->PlaceOf(line) + ": " + fault);
        }
    }
    items.CollectionCompleteSettings =
        ReadDataForSection(sheet, CompleteCollectionSectionHeader, CollectionCompleteRewardConfigMap, faults);
    items.ItemDepartmentSettings =
        ReadDataForSection(sheet, ItemDepartmentsSectionHeader, ItemDepartmentSettingMap, faults);
    return items;
}

COMPILE_SHEET(ItemConfigurationParser)
