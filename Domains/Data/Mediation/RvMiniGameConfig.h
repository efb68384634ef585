#pragma once
#include "Domains/Data/Items/ItemEnums.h"

// One possible bonus for watching a video.
struct RvMiniGameReward {
    ItemCollectionGroupType ItemType{};
    int32_t Rank = 0;
    FIELDS(ItemType, Rank)
    bool operator==(const RvMiniGameReward&) const = default;
};

// What the slot machine of one place in the game may show, in the order of its reels.
struct RvMiniGameConfig {
    std::string PlacementName;
    std::vector<RvMiniGameReward> Rewards;
    FIELDS(PlacementName, Rewards)
    bool operator==(const RvMiniGameConfig&) const = default;
};

class IRvMiniGameConfiguration {
public:
    virtual ~IRvMiniGameConfiguration() = default;
    // In any letter case; nullptr: this place has none.
    virtual const std::vector<RvMiniGameReward>* GetRvMiniGameRewards(std::string_view placementName) const = 0;
};
