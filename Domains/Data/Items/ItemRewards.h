#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

// All rewards that a record of the configuration can promise. Such records return them from Rewards().
struct ItemRewards {
    std::optional<ItemIdAmount> Item;
    std::vector<ItemTypeRankAmount> TypeRanks; // each entry gives a random item of its group and rank
    std::vector<ItemCollectionRankAmount> CollectionRanks;
    std::optional<int32_t> Coins, Gems, Energy;
    std::optional<int32_t> NoAdsHours;
    std::optional<int32_t> Spins;
};

// Where a reward comes from, for statistics. A text alone is the name.
struct RewardSource {
    std::string Name;   // sent as "sc_source"
    std::string Action; // sent as "action_name"; empty: not sent
    RewardSource(std::string name, std::string action = {}) : Name(std::move(name)), Action(std::move(action)) {}
    RewardSource(const char* name) : Name(name) {}
    bool operator==(const RewardSource&) const = default;
};
