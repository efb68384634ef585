/*
 * Builds the spin wheel configuration from four tables: wedges with their prizes, wedge weights,
 * wheel types and episode settings. Each table has its own map, and the four lists are returned
 * side by side without being joined. Wedges and weights share the wedge_id column, while wedges
 * and wheel types share gs_id.
 */
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"
#include "Domains/Data/Items/TypeConverters/ItemCells.h"

// KnownName reads gs_id as an enumeration here, so the cell may hold a name or a number and
// unknown text is refused. The wheel type table sends the same column to Id without a converter.
static const SheetMap<SpinWheelWedgeConfig> SpinWheelWedgeConfigMap = {
    {"gs_id", &SpinWheelWedgeConfig::WheelType, KnownName{}},
    {"wedge_id", &SpinWheelWedgeConfig::WedgeId},
    {"coins", &SpinWheelWedgeConfig::Coins},
    {"energy", &SpinWheelWedgeConfig::Energy},
    {"gems", &SpinWheelWedgeConfig::Gems},
    {"", &SpinWheelWedgeConfig::ItemReward, ItemIdAmountSingleConverter{}},
};

// Unlike the weights in the store sheet, this one has no PercentageConverter and goes through the
// default conversion.
static const SheetMap<SpinWheelWedgeWeightConfig> SpinWheelWedgeWeightConfigMap = {
    {"wedge_id", &SpinWheelWedgeWeightConfig::Id},
    {"weight", &SpinWheelWedgeWeightConfig::Weight},
};

static const SheetMap<SpinWheelTypeConfig> SpinWheelTypeConfigMap = {
    {"gs_id", &SpinWheelTypeConfig::Id},
    {"type", &SpinWheelTypeConfig::SpinWheelType, KnownName{}},
    {"usd_cost", &SpinWheelTypeConfig::UsdCost},
};

static const SheetMap<SpinEpisodeWheelConfig> SpinEpisodeWheelConfigMap = {
    {"spin_id", &SpinEpisodeWheelConfig::Id},
    {"spins", &SpinEpisodeWheelConfig::Spins},
    {"episodes", &SpinEpisodeWheelConfig::EpisodesInterval},
    {"alert", &SpinEpisodeWheelConfig::Alert},
};

SpinWheelConfiguration SpinWheelConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                                    SheetFaults& faults) const {
    // The braces evaluate from left to right, so faults are gathered in this order of tables.
    return {ReadDataForSection(sheet, WheelConfigsSectionHeader, SpinWheelWedgeConfigMap, faults),
            ReadDataForSection(sheet, WedgeConfigsSectionHeader, SpinWheelWedgeWeightConfigMap, faults),
            ReadDataForSection(sheet, WheelTypesSectionHeader, SpinWheelTypeConfigMap, faults),
            ReadDataForSection(sheet, EpisodeConfigSectionHeader, SpinEpisodeWheelConfigMap, faults)};
}

COMPILE_SHEET(SpinWheelConfigurationParser)
