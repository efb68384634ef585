#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Items/TypeConverters/ItemCells.h"

static const SheetMap<ItemConfig> itemMap = {
    {"dpt_id", &ItemConfig::ItemDepartmentType},
    {"dpt_name", &ItemConfig::DepartmentName},
    {"item_type", &ItemConfig::ItemType, GroupOrRegular{}},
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

static const SheetMap<BoosterItemConfig> boosterMap{itemMap,
                                                    {{"case_output", &BoosterItemConfig::ItemOutput, ZeroIfEmpty{}}}};

static const SheetMap<SpawningItemConfig> spawningMap{itemMap,
                                                      {
                                                          {"case_output", &SpawningItemConfig::ItemOutput},
                                                          {"", &SpawningItemConfig::CaseSpawnData, CaseOutputs{}},
                                                      }};
static const SheetMap<GiftPackItemConfig> giftPackMap{spawningMap, {}};
static const SheetMap<GoodyBagItemConfig> goodyBagMap{spawningMap, {}};
static const SheetMap<CaseItemConfig> caseMap{
    spawningMap,
    {
        {"skip_recharge_gems", &CaseItemConfig::SkipRechargeGems},
        {"gem_decrease_rate_sec", &CaseItemConfig::GemsDecreaseRateSeconds, ZeroIfEmpty{}},
        {"round1_charge_sec", &CaseItemConfig::RoundOneChargeSeconds, ZeroIfEmpty{}},
        {"full_charge_sec", &CaseItemConfig::FullChargeSeconds, ZeroIfEmpty{}},
    }};

static const SheetMap<CollectionCompleteSetting> collectionCompleteMap = {
    {"coll_id", &CollectionCompleteSetting::ItemCollectionType},
    {"coll_name", &CollectionCompleteSetting::CollectionName},
    {"ranks", &CollectionCompleteSetting::MaxRank},
    {"gem_reward", &CollectionCompleteSetting::GemRewards},
};

static const SheetMap<ItemDepartmentSetting> departmentMap = {
    {"dpt_id", &ItemDepartmentSetting::DepartmentType},
    {"dpt_name", &ItemDepartmentSetting::DepartmentName},
    {"dpt_icon", &ItemDepartmentSetting::DepartmentIcon},
};

template <class Item>
static void Add(const SheetRow& row, const SheetMap<Item>& map, std::vector<Item>& items, std::string& fault) {
    Item item;
    if (map.Read(row, item, fault)) items.push_back(std::move(item));
}

// What a row becomes follows from its cells. An empty price for skipping isn't the same as a price of 0.
static void AddItem(const SheetRow& row, ItemCollectionsConfiguration& items, std::string& fault) {
    int32_t output = 0, skipPrice = -1;
    ItemDepartmentType department{};
    ItemCollectionGroupType group{};
    row.Read("case_output", output);
    row.Read("skip_recharge_gems", skipPrice);
    row.Read("dpt_id", department);
    GroupOrRegular{}(row, row.Cell("item_type") ? *row.Cell("item_type") : "", group);
    bool isBag = group == ItemCollectionGroupType::GoodyBags, gives = output > 0;
    auto skip = row.Cell("skip_recharge_gems");
    bool isBooster = department == ItemDepartmentType::Currency &&
                     (group == ItemCollectionGroupType::Boosters || group == ItemCollectionGroupType::SpecialBoosters);
    if (gives && isBag && skip && skip->empty()) Add(row, goodyBagMap, items.GoodyBagsItemConfigurations, fault);
    else if (gives && !isBag && skipPrice > 0) Add(row, caseMap, items.CaseItemConfigurations, fault);
    else if (isBooster) Add(row, boosterMap, items.BoosterItemConfigurations, fault);
    else if (gives && skipPrice == 0) Add(row, giftPackMap, items.GiftPackItemConfigurations, fault);
    else Add(row, itemMap, items.ItemConfigurations, fault);
}

ItemCollectionsConfiguration ParseItemsSheet(const Sheet& sheet, SheetFaults& faults) {
    ItemCollectionsConfiguration items;
    if (auto section = sheet.Find("ALL ITEM COLLECTIONS - SETTINGS / VALUES / CASE SETTINGS"))
        for (auto& line : section->Lines) {
            std::string fault;
            AddItem(section->Row(line), items, fault);
            if (!fault.empty()) faults.push_back(section->PlaceOf(line) + ": " + fault);
        }
    items.CollectionCompleteSettings = ReadSection(sheet, "COMPLETE COLLECTION REWARD", collectionCompleteMap, faults);
    items.ItemDepartmentSettings = ReadSection(sheet, "ITEM DEPARTMENTS", departmentMap, faults);
    return items;
}
