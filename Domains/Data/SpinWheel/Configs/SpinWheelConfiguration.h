#pragma once
#include "Domains/Data/Items/ItemRewards.h"

ENUM(SpinWheelType, None AS("none"), Ftue AS("ftue"), Free AS("free"), Episodes AS("episodes"), Premium AS("iap"))

// One wedge of a wheel and its reward.
struct SpinWheelWedgeConfig {
    SpinWheelType WheelType{};
    int32_t WedgeId = 0; // the place on the wheel, from 1
    std::optional<int32_t> Coins, Energy, Gems;
    std::optional<ItemIdAmount> ItemReward;
    FIELDS(WheelType, WedgeId, Coins, Energy, Gems, ItemReward)
    bool operator==(const SpinWheelWedgeConfig&) const = default;
    ItemRewards Rewards() const { return {.Item = ItemReward, .Coins = Coins, .Gems = Gems, .Energy = Energy}; }
};

// How often a wedge wins, for all wheels. 0: never.
struct SpinWheelWedgeWeightConfig {
    int32_t Id = 0;
    int32_t Weight = 0;
    FIELDS(Id, Weight)
    bool operator==(const SpinWheelWedgeWeightConfig&) const = default;
};

struct SpinWheelTypeConfig {
    int32_t Id = 0;
    ::SpinWheelType SpinWheelType{};
    std::optional<Decimal> UsdCost;
    FIELDS(Id, SpinWheelType, UsdCost)
    bool operator==(const SpinWheelTypeConfig&) const = default;
};

// Which episodes earn a wheel.
struct SpinEpisodeWheelConfig {
    int32_t Id = 0;
    std::optional<int32_t> Spins; // how many wheels the row is for; none: all further wheels
    int32_t EpisodesInterval = 0; // how many episodes there are from one wheel to the next
    int32_t Alert = 0;            // the wheel is announced this many episodes earlier
    FIELDS(Id, Spins, EpisodesInterval, Alert)
    bool operator==(const SpinEpisodeWheelConfig&) const = default;
};

struct SpinWheelConfiguration {
    std::vector<SpinWheelWedgeConfig> WheelConfigs;
    std::vector<SpinWheelWedgeWeightConfig> WedgeConfigs;
    std::vector<SpinWheelTypeConfig> SpinTypeConfigs;
    std::vector<SpinEpisodeWheelConfig> EpisodeSpinConfigs;
    FIELDS(WheelConfigs, WedgeConfigs, SpinTypeConfigs, EpisodeSpinConfigs)
    bool operator==(const SpinWheelConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<SpinWheelConfiguration>(); // compiled once, with its parser
