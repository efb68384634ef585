/*
 * Reads the many tables of the store sheet into one StoreConfiguration. The column maps come
 * first; ParseMultiDataSetConfiguration then passes each map with a section title to a local
 * helper and assigns the resulting list to a member. Some maps serve two tables, and the energy
 * refills are reduced from a list to three fixed slots. The other lists are stored as read, with
 * no join between offers and their options or prices. All reads share one fault list.
 */
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"
#include "Domains/Data/Items/TypeConverters/ItemCells.h"

namespace {

// Gives an empty cell the value 1 and leaves any other cell to AsIs, whose verdict is returned. An
// empty daily_cap thus becomes 1, while a written 0 is not replaced by 1.
struct OneIfEmpty {
    bool operator()(const SheetRow& row, std::string_view cell, int32_t& value) const {
        if (!cell.empty()) return AsIs{}(row, cell, value);
        value = 1;
        // True reports the cell as accepted, so a blank adds no fault; KnownName returns false for
        // text that it cannot match.
        return true;
    }
};

const SheetMap<StoreSection> StoreSectionMap = {
    {"section_id", &StoreSection::SectionId},
    {"section_name", &StoreSection::SectionName},
    {"section_title", &StoreSection::SectionTitle},
};

// trigger_name has no KnownName, unlike the trigger columns of PersonalOfferConfig and PapConfig,
// so it depends on the default conversion for StoreTriggerType.
const SheetMap<StoreTrigger> StoreTriggerMap = {
    {"trigger_id", &StoreTrigger::TriggerId},
    {"trigger_name", &StoreTrigger::StoreTriggerType},
    {"daily_cap", &StoreTrigger::DailyCap},
};

const SheetMap<InAppsOfferSetting> OfferSettingsMap = {
    {"offer_id", &InAppsOfferSetting::OfferId},
    {"offer_name", &InAppsOfferSetting::OfferName},
    {"offer_prob", &InAppsOfferSetting::OfferProbability, PercentageConverter{}},
    {"usd_cost", &InAppsOfferSetting::UsdCost},
    {"energy", &InAppsOfferSetting::Energy},
    {"gems", &InAppsOfferSetting::Gems},
};

// The item list has its own converter, which gets the whole row, while coins and gems are plain
// columns. Bundles have no energy column here, though limited time offers do.
const SheetMap<StoreBundleSettings> StoreBundleSettingsMap = {
    {"offer_id", &StoreBundleSettings::OfferId}, {"offer_name", &StoreBundleSettings::OfferName},
    {"usd_cost", &StoreBundleSettings::UsdCost}, {"coins", &StoreBundleSettings::Coins},
    {"gems", &StoreBundleSettings::Gems},        {"", &StoreBundleSettings::Items, ItemIdAmountsListConverter{}},
};

// option_id tells apart the variants of an offer; each row stays a separate record, and nothing
// here groups them by offer_id.
const SheetMap<LimitedTimeOfferSetting> LimitedTimeOfferMap = {
    {"offer_id", &LimitedTimeOfferSetting::OfferId},
    {"offer_name", &LimitedTimeOfferSetting::OfferName},
    {"option_id", &LimitedTimeOfferSetting::OptionId},
    {"usd_cost", &LimitedTimeOfferSetting::UsdCost},
    {"coins", &LimitedTimeOfferSetting::Coins},
    {"gems", &LimitedTimeOfferSetting::Gems},
    {"energy", &LimitedTimeOfferSetting::Energy},
    {"", &LimitedTimeOfferSetting::Items, ItemIdAmountsListConverter{}},
    {"lt_title", &LimitedTimeOfferSetting::Title},
    {"lt_badge", &LimitedTimeOfferSetting::Badge},
};

// Hours and offer counts are weighted in two separate tables. No id links a row of one to a row of
// the other.
const SheetMap<ProbabilityDataHours> ProbabilityDataHoursMap = {
    {"duration_hours", &ProbabilityDataHours::Hours},
    {"dh_prob", &ProbabilityDataHours::Weight, PercentageConverter{}},
};

const SheetMap<ProbabilityDataCount> ProbabilityDataCountMap = {
    {"offer_count", &ProbabilityDataCount::Count},
    {"oc_prob", &ProbabilityDataCount::Weight, PercentageConverter{}},
};

// Used for both the daily deals and the sample store, so a change of column or converter affects
// two tables. Costs in coins, gems and RV are separate members, and purchase_type is read from its
// own column rather than worked out from them.
const SheetMap<StoreDealSettings> StoreDealSettingsMap = {
    {"offer_id", &StoreDealSettings::OfferId},
    {"offer_name", &StoreDealSettings::OfferName},
    {"option_id", &StoreDealSettings::OptionId},
    {"coin_cost", &StoreDealSettings::CoinCost},
    {"gem_cost", &StoreDealSettings::GemCost},
    {"rv_cost", &StoreDealSettings::RvCost},
    {"item_type", &StoreDealSettings::ItemType, ItemCollectionGroupTypeConverter{}},
    {"item_rank", &StoreDealSettings::ItemRank},
    {"purchase_type", &StoreDealSettings::PurchaseType},
    {"daily_cap", &StoreDealSettings::DailyCapCount, OneIfEmpty{}},
};

// Also shared by the daily deals and the sample store. A row gives a weight to a pair of offer_id
// and days.
const SheetMap<ProbabilityDataRV> ProbabilityDataRVMap = {
    {"offer_id", &ProbabilityDataRV::OfferId},
    {"rv_f_days", &ProbabilityDataRV::Days},
    {"offer_prob", &ProbabilityDataRV::Weight, PercentageConverter{}},
};

// option_prob and total_prob are both taken from the sheet. Neither is computed from the other
// here, so an edit to one does not update its partner.
const SheetMap<GoodyBagSetting> GoodyBagConfigMap = {
    {"offer_id", &GoodyBagSetting::OfferId},
    {"offer_name", &GoodyBagSetting::OfferName},
    {"option_id", &GoodyBagSetting::OptionId},
    {"option_prob", &GoodyBagSetting::OptionProbability, PercentageConverter{}},
    {"total_prob", &GoodyBagSetting::TotalProbability, PercentageConverter{}},
    {"dpt_id", &GoodyBagSetting::ItemDepartmentType},
    {"item_type", &GoodyBagSetting::ItemType, ItemCollectionGroupTypeConverter{}},
    {"item_rank", &GoodyBagSetting::ItemRank},
};

// An offer can be priced in dollars or coins, each with its own member. Only usd_cost has
// ZeroIfEmpty.
const SheetMap<GoodyBagOfferPricingSetting> GoodyBagOfferSettingMap = {
    {"offer_id", &GoodyBagOfferPricingSetting::OfferId},
    {"offer_name", &GoodyBagOfferPricingSetting::OfferName},
    {"usd_cost", &GoodyBagOfferPricingSetting::UsdCost, ZeroIfEmpty{}},
    {"coin_cost", &GoodyBagOfferPricingSetting::CoinsCost},
};

// A joker names its item directly by item_id, where an ordinary goody bag row gives department,
// type and rank.
const SheetMap<JokerGoodyBagInfoSetting> JokerGoodyBagConfigMap = {
    {"option_id", &JokerGoodyBagInfoSetting::OptionId},
    {"option_prob", &JokerGoodyBagInfoSetting::OptionProbability, PercentageConverter{}},
    {"total_prob", &JokerGoodyBagInfoSetting::TotalProbability, PercentageConverter{}},
    {"item_id", &JokerGoodyBagInfoSetting::ItemId},
};

// The columns common to coin and gem packs. This map must stay above the two that extend it,
// because objects at namespace scope in one source file are initialised in the order of their
// definitions.
const SheetMap<CurrencyOfferSetting> CurrencyOfferSettingsMap = {
    {"offer_id", &CurrencyOfferSetting::OfferId},
    {"offer_name", &CurrencyOfferSetting::OfferName},
    {"usd_cost", &CurrencyOfferSetting::UsdCost},
};
// Adds the one column that differs. Coins and gems both land in Reward, and none of the members
// filled here tells which currency it was, so the two lists must be kept apart.
const SheetMap<CurrencyOfferSetting> CoinsCurrencyOfferSettingsMap = {CurrencyOfferSettingsMap,
                                                                      {{"coins", &CurrencyOfferSetting::Reward}}};
const SheetMap<CurrencyOfferSetting> GemsCurrencyOfferSettingsMap = {CurrencyOfferSettingsMap,
                                                                     {{"gems", &CurrencyOfferSetting::Reward}}};

// Here coins and gems have a member each, so one map is enough and a single row can grant both.
const SheetMap<RVCurrencyOfferSetting> RVCurrencyOfferSettingMap = {
    {"offer_id", &RVCurrencyOfferSetting::OfferId},
    {"offer_name", &RVCurrencyOfferSetting::OfferName},
    {"offer_override", &RVCurrencyOfferSetting::OfferOverride},
    {"coins", &RVCurrencyOfferSetting::CoinsReward},
    {"gems", &RVCurrencyOfferSetting::GemsReward},
    {"daily_cap", &RVCurrencyOfferSetting::DailyCap},
};

const SheetMap<EnergyRefillOfferSetting> EnergyRefillOfferSettingMap = {
    {"offer_id", &EnergyRefillOfferSetting::OfferId},
    {"offer_name", &EnergyRefillOfferSetting::OfferName},
    {"gems_cost", &EnergyRefillOfferSetting::Price},
    {"energy", &EnergyRefillOfferSetting::EnergyReward},
};

// Two columns have short or unit-free names: hours fills DurationHours and int_f fills
// InterstitialFrequency.
const SheetMap<RemoveAdsOfferSetting> RemoveAdsOfferSettingMap = {
    {"offer_id", &RemoveAdsOfferSetting::OfferId},       {"offer_name", &RemoveAdsOfferSetting::OfferName},
    {"popup_title", &RemoveAdsOfferSetting::PopupTitle}, {"popup_text", &RemoveAdsOfferSetting::PopupText},
    {"ribbon_text", &RemoveAdsOfferSetting::RibbonText}, {"usd_cost", &RemoveAdsOfferSetting::UsdCost},
    {"hours", &RemoveAdsOfferSetting::DurationHours},    {"int_f", &RemoveAdsOfferSetting::InterstitialFrequency},
    {"daily_cap", &RemoveAdsOfferSetting::DailyCap},
};

const SheetMap<RvDiscountOfferSetting> RvDiscountOfferSettingMap = {
    {"offer_id", &RvDiscountOfferSetting::OfferId},
    {"offer_name", &RvDiscountOfferSetting::OfferName},
    {"launch_day", &RvDiscountOfferSetting::LaunchDay},
    {"discount", &RvDiscountOfferSetting::Discount, PercentageConverter{}},
    {"rv_cap", &RvDiscountOfferSetting::RvCap},
    {"active", &RvDiscountOfferSetting::Active},
    {"duration_min", &RvDiscountOfferSetting::DurationMinutes},
    {"frequency", &RvDiscountOfferSetting::Frequency},
};

// Nearly the same columns as PapOptionsSettingMap, plus the badge text. The item rewards use a
// different converter there, so the two maps cannot simply share one base.
const SheetMap<PersonalOfferOptionsSetting> PersonalOfferOptionsSettingMap = {
    {"offer_id", &PersonalOfferOptionsSetting::OfferId},
    {"offer_name", &PersonalOfferOptionsSetting::OfferName},
    {"option_id", &PersonalOfferOptionsSetting::OptionId},
    {"usd_cost", &PersonalOfferOptionsSetting::UsdCost},
    {"h_noads", &PersonalOfferOptionsSetting::NoAdsHours},
    {"coins", &PersonalOfferOptionsSetting::Coins},
    {"energy", &PersonalOfferOptionsSetting::Energy},
    {"gems", &PersonalOfferOptionsSetting::Gems},
    {"po_badge_text", &PersonalOfferOptionsSetting::BadgeText},
    {"", &PersonalOfferOptionsSetting::ItemRewards, ItemCollectionRankAmountsConverter{}},
};

// Both trigger and trigger_freq must be known enumeration values, while trigger_id and freq_amount
// use the default conversion. The options of an offer are in a separate table with the same
// offer_id column.
const SheetMap<PersonalOfferConfig> PersonalOfferConfigMap = {
    {"offer_id", &PersonalOfferConfig::OfferId},
    {"offer_name", &PersonalOfferConfig::OfferName},
    {"po_title", &PersonalOfferConfig::OfferTitle},
    {"lobby_title", &PersonalOfferConfig::OfferLobbyTitle},
    {"trigger", &PersonalOfferConfig::TriggerType, KnownName{}},
    {"trigger_id", &PersonalOfferConfig::TriggerId},
    {"trigger_freq", &PersonalOfferConfig::TriggerFrequency, KnownName{}},
    {"freq_amount", &PersonalOfferConfig::TriggerFrequencyValue},
    {"po_active", &PersonalOfferConfig::IsActive, ZeroIfEmpty{}},
    {"lobby_active", &PersonalOfferConfig::LobbyActive, ZeroIfEmpty{}},
    {"badge_color", &PersonalOfferConfig::BadgeTextColor},
    {"badge_stroke", &PersonalOfferConfig::BadgeStrokeColor},
    {"cycle_days", &PersonalOfferConfig::ExpirationCycleDays},
    {"purchase_limit", &PersonalOfferConfig::PurchaseLimit, ZeroIfEmpty{}},
    {"offer_dependency", &PersonalOfferConfig::DependencyOfferId},
};

// Repeats the trigger columns of PersonalOfferConfigMap for another record type, so a change to
// how triggers are written in the sheet concerns both maps.
const SheetMap<PapConfig> PapMapConfig = {
    {"offer_id", &PapConfig::OfferId},
    {"offer_name", &PapConfig::OfferName},
    {"trigger", &PapConfig::TriggerType, KnownName{}},
    {"trigger_id", &PapConfig::TriggerId},
    {"trigger_freq", &PapConfig::TriggerFrequency, KnownName{}},
    {"freq_amount", &PapConfig::TriggerFrequencyValue},
    {"cycle_days", &PapConfig::ExpirationCycleDays},
    {"pap_active", &PapConfig::IsActive, ZeroIfEmpty{}},
};

const SheetMap<PapOptionsSetting> PapOptionsSettingMap = {
    {"offer_id", &PapOptionsSetting::OfferId},
    {"offer_name", &PapOptionsSetting::OfferName},
    {"option_id", &PapOptionsSetting::OptionId},
    {"usd_cost", &PapOptionsSetting::UsdCost},
    {"h_noads", &PapOptionsSetting::NoAdsHours},
    {"coins", &PapOptionsSetting::Coins},
    {"energy", &PapOptionsSetting::Energy},
    {"gems", &PapOptionsSetting::Gems},
    {"", &PapOptionsSetting::ItemRewards, ItemGroupRankAmountsConverter{}},
};

// Pairs a number of ad-free hours with an item type, rank and amount. The h_noads column also
// appears in the personal offer and PapOptionsSetting tables.
const SheetMap<NoAdsSubstituteSetting> NoAdsSubstituteSettingMap = {
    {"h_noads", &NoAdsSubstituteSetting::NoAdsHours},
    {"item_type", &NoAdsSubstituteSetting::ItemType, ItemCollectionGroupTypeConverter{}},
    {"item_rank", &NoAdsSubstituteSetting::Rank},
    {"item_amount", &NoAdsSubstituteSetting::Amount},
};

// Returns a copy of the first refill with this id, or an empty optional when there is none. With
// rows for ids 1, 3 and 3, asking for 2 gives nothing and asking for 3 gives the earlier of the
// two rows.
std::optional<EnergyRefillOfferSetting> RefillOf(const std::vector<EnergyRefillOfferSetting>& refills, int32_t id) {
    auto found = std::ranges::find(refills, id, &EnergyRefillOfferSetting::OfferId);
    return found == refills.end() ? std::nullopt : std::optional(*found);
}

} // namespace

StoreConfiguration StoreConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                            SheetFaults& faults) const {
    // The map decides the record type of the returned list. Faults are captured by reference, so
    // every read below adds to the caller's list.
    auto read = [&](const char* title, auto& map) { return ReadDataForSection(sheet, title, map, faults); };
    StoreConfiguration store;
    store.StoreSections = read(StoreSectionsSectionHeader, StoreSectionMap);
    store.StoreTriggers = read(StoreTriggersSectionHeader, StoreTriggerMap);
    store.InAppOffersConfiguration = {read(OOESettingsSectionHeader, OfferSettingsMap)};
    store.StoreBundlesConfiguration = {read(StoreBundlesSectionHeader, StoreBundleSettingsMap)};
    store.LimitedTimeOffersConfiguration = {read(LimitedTimeOffersSectionHeader, LimitedTimeOfferMap),
                                            read(LimitedTimeHoursProbabilitiesSectionHeader, ProbabilityDataHoursMap),
                                            read(LimitedTimeCountProbabilitiesSectionHeader, ProbabilityDataCountMap)};
    // Daily deals and the sample store are read with the same two maps. Only the section titles
    // keep them apart, so the compiler cannot notice if two titles are exchanged.
    store.DailyDealsConfigurationData = {read(DailyDealsSectionHeader, StoreDealSettingsMap),
                                         read(DailyDealsRvSectionHeader, ProbabilityDataRVMap)};
    store.SampleStoreConfigurationData = {read(SampleStoreSectionHeader, StoreDealSettingsMap),
                                          read(SampleStoreRvSectionHeader, ProbabilityDataRVMap)};
    store.GoodyBagsConfiguration = {read(GoodyBagsSectionHeader, GoodyBagConfigMap),
                                    read(GoodyBagsPricingSectionHeader, GoodyBagOfferSettingMap),
                                    read(GoodyBagsJokersSectionHeader, JokerGoodyBagConfigMap)};
    // Coins must come before gems: both lists hold CurrencyOfferSetting, and only their position
    // says which currency Reward stands for.
    store.CurrencyPacksConfiguration = {read(CoinsOfferSettingsSectionHeader, CoinsCurrencyOfferSettingsMap),
                                        read(GemsOfferSettingsSectionHeader, GemsCurrencyOfferSettingsMap),
                                        read(RvOfferSettingsSectionHeader, RVCurrencyOfferSettingMap)};
    auto refills = read(EnergyRefillOffersSectionHeader, EnergyRefillOfferSettingMap);
    // Each slot is chosen by offer id, not by row order, so rows may be sorted freely in the
    // sheet. A missing id leaves its slot empty without adding a fault here, and rows with ids
    // other than 1, 2 and 3 are not kept.
    store.EnergyRefillOffers = {RefillOf(refills, 1), RefillOf(refills, 2), RefillOf(refills, 3)};
    store.RemoveAdsOffers = {read(RemoveAdsOffersSectionHeader, RemoveAdsOfferSettingMap)};
    store.RvDiscountOffers = {read(RvDiscountOffersSectionHeader, RvDiscountOfferSettingMap)};
    store.PersonalOffersConfiguration = {read(PersonalOffersSettingsSectionHeader, PersonalOfferConfigMap),
                                         read(PersonalOffersOptionsSectionHeader, PersonalOfferOptionsSettingMap)};
    store.PapConfigurations = {read(PapOffersSectionHeader, PapMapConfig),
                               read(PapOptionsSectionHeader, PapOptionsSettingMap)};
    store.NoAdsSubstituteSettings = read(NoAdsSubstituteSectionHeader, NoAdsSubstituteSettingMap);
    return store;
}

// A second explicit instantiation for StoreConfiguration in another source file would break the
// one-definition rule.
COMPILE_SHEET(StoreConfigurationParser)
