#pragma once
#include "Domains/Data/Items/Storage/WardrobeSlotSetting.h"

// How many places the wardrobe has, and what more of them cost. Without a configuration, none are for sale.
class IWardrobeConfiguration {
public:
    virtual ~IWardrobeConfiguration() = default;
    virtual int32_t MaxWardrobeSlots() const = 0; // how many places a new player has
    virtual std::vector<WardrobeSlotSetting> WardrobeSlotSettings() const { return {}; }
    virtual int32_t MinWardrobeEpisode() const { return 0; }
    virtual int32_t WardrobeSlotIncreaseCount() const { return 0; } // the price rises after so many bought places
    virtual float WardrobeSlotPriceModifier() const { return 0; }   // the price rises by this factor
};
