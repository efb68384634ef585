#include "Domains/Data/Configuration/Parsing/Parsers.h"

static const SheetMap<EnergyBarSetting> energyBarMap = {
    {"energy_amount", &EnergyBarSetting::EnergyAmount},
    {"max_energy", &EnergyBarSetting::MaxEnergy},
    {"charge_sec", &EnergyBarSetting::ChargePerSecond},
    {"refill_gems", &EnergyBarSetting::RefillWithGemsCost},
};

static const SheetMap<WardrobeSlotSetting> wardrobeSlotMap = {
    {"slot_offer_id", &WardrobeSlotSetting::OfferId}, {"slot_amount", &WardrobeSlotSetting::OfferAmount},
    {"coin_cost", &WardrobeSlotSetting::CoinCost},    {"item_id_1", &WardrobeSlotSetting::ItemSlotA},
    {"item_id_2", &WardrobeSlotSetting::ItemSlotB},
};

static const SheetMap<PiggyBankSetting> piggyBankMap = {
    {"piggy_id", &PiggyBankSetting::Id},
    {"star_cap", &PiggyBankSetting::StarCap},
    {"multiplier", &PiggyBankSetting::Multiplier},
};

static const SheetMap<PopupPriority> popupPriorityMap = {
    {"popup_id", &PopupPriority::PopupId},
    {"priority", &PopupPriority::Priority},
    {"popup_name", &PopupPriority::PopupType, KnownName{}},
};

static const SheetMap<RvMiniGameConfig> miniGameMap = {
    {"placement", &RvMiniGameConfig::PlacementName},
    {"", &RvMiniGameConfig::Rewards,
     [](const SheetRow& row, std::string_view, auto& rewards) {
         rewards.clear();
         EachListPair(row, "rv_item_types", "rv_item_ranks",
                      [&](int32_t type, int32_t rank) { rewards.push_back({ItemCollectionGroupType(type), rank}); });
         return true;
     }},
};

GeneralConfiguration ParseGeneralSheet(const Sheet& sheet, SheetFaults& faults) {
    GeneralConfiguration configuration;
    configuration.EnergyBarSetting = ReadFirstRow(sheet, "ENERGY BAR", energyBarMap, faults);
    configuration.WardrobeSlotSettings = ReadSection(sheet, "WARDROBE SLOTS", wardrobeSlotMap, faults);
    configuration.PiggyBankSettings = ReadSection(sheet, "PIGGY BANK", piggyBankMap, faults);
    configuration.PopupPriorities = ReadSection(sheet, "POPUP PRIORITIES", popupPriorityMap, faults);
    configuration.RvMiniGameConfigs = ReadSection(sheet, "RV MINI GAME GIFTS", miniGameMap, faults);
    return configuration;
}
