#pragma once
#include "Domains/Data/Items/ItemEnums.h"

// One possible bonus for watching a video.
struct RvMiniGameReward {
    ItemCollectionGroupType ItemType{};
    int32_t Rank = 0;
    FIELDS(ItemType, Rank)
    bool operator==(const RvMiniGameReward&) const = default;
};

// The bonuses on the reel of one place's slot machine, in order.
struct RvMiniGameConfig {
    std::string PlacementName;
    std::vector<RvMiniGameReward> Rewards;
    FIELDS(PlacementName, Rewards)
    bool operator==(const RvMiniGameConfig&) const = default;
};

class IRvMiniGameConfiguration {
public:
    virtual ~IRvMiniGameConfiguration() = default;
    // Ignores upper and lower case. Returns nullptr if this place has no slot machine.
    virtual const std::vector<RvMiniGameReward>* GetRvMiniGameRewards(std::string_view placementName) const = 0;
};
