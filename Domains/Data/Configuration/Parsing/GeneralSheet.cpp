/*
 * Reads five tables of the general sheet into a GeneralConfiguration. The energy bar is a single
 * row and the others are lists. Members without a table keep the defaults of the record. The
 * titles stand directly in the parser, so a table renamed in the sheet has to be renamed there.
 */
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"

static const SheetMap<EnergyBarSetting> EnergyBarSettingMap = {
    {"energy_amount", &EnergyBarSetting::EnergyAmount},
    {"max_energy", &EnergyBarSetting::MaxEnergy},
    {"charge_sec", &EnergyBarSetting::ChargePerSecond},
    {"refill_gems", &EnergyBarSetting::RefillWithGemsCost},
};

// An offer has room for two items, each in a column of its own; a third would need a new member
// and a new line here.
static const SheetMap<WardrobeSlotSetting> WardrobeSlotSettingMap = {
    {"slot_offer_id", &WardrobeSlotSetting::OfferId}, {"slot_amount", &WardrobeSlotSetting::OfferAmount},
    {"coin_cost", &WardrobeSlotSetting::CoinCost},    {"item_id_1", &WardrobeSlotSetting::ItemSlotA},
    {"item_id_2", &WardrobeSlotSetting::ItemSlotB},
};

static const SheetMap<PiggyBankSetting> PiggyBankSettingMap = {
    {"piggy_id", &PiggyBankSetting::Id},
    {"star_cap", &PiggyBankSetting::StarCap},
    {"multiplier", &PiggyBankSetting::Multiplier},
};

static const SheetMap<PopupPriority> PopupPrioritiesMap = {
    {"popup_id", &PopupPriority::PopupId},
    {"priority", &PopupPriority::Priority},
    {"popup_name", &PopupPriority::PopupType, KnownName{}},
};

// Builds the gifts of a placement from two columns that belong together, which is why it ignores
// its own cell and works on the row. A row without pairs is no mistake and gives an empty list.
struct RvGiftRewardConverter {
    bool operator()(const SheetRow& row, std::string_view, std::vector<RvMiniGameReward>& rewards) const {
        // The pairs are appended below, so gifts that the list already held would otherwise stay
        // in it.
        rewards.clear();
        // Types and ranks are matched by position: types 3 and 5 with ranks 1 and 2 give the gifts
        // (3, 1) and (5, 2). The cast doesn't check that a number is a member of the enumeration.
        EachListPair(row, "rv_item_types", "rv_item_ranks",
                     [&](int32_t type, int32_t rank) { rewards.push_back({ItemCollectionGroupType(type), rank}); });
        return true;
    }
};
static const SheetMap<RvMiniGameConfig> RvMiniGameConfigMap = {
    {"placement", &RvMiniGameConfig::PlacementName},
    {"", &RvMiniGameConfig::Rewards, RvGiftRewardConverter{}},
};

GeneralConfiguration GeneralConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                                SheetFaults& faults) const {
    GeneralConfiguration configuration;
    // Stays optional, unlike PartialStore in FtueSheet.cpp: without a readable row the member is
    // empty, not a bar full of zeros.
    configuration.EnergyBarSetting = ReadFirstRow(sheet, "ENERGY BAR", EnergyBarSettingMap, faults);
    configuration.WardrobeSlotSettings = ReadDataForSection(sheet, "WARDROBE SLOTS", WardrobeSlotSettingMap, faults);
    configuration.PiggyBankSettings = ReadDataForSection(sheet, "PIGGY BANK", PiggyBankSettingMap, faults);
    configuration.PopupPriorities = ReadDataForSection(sheet, "POPUP PRIORITIES", PopupPrioritiesMap, faults);
    configuration.RvMiniGameConfigs = ReadDataForSection(sheet, "RV MINI GAME GIFTS", RvMiniGameConfigMap, faults);
    return configuration;
}

COMPILE_SHEET(GeneralConfigurationParser)
