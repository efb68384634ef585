#pragma once
#include "engine/core/Record.h"

// One offer of more places in the wardrobe.
struct WardrobeSlotSetting {
    int32_t OfferId = 0;
    int32_t OfferAmount = 0; // places
    uint32_t CoinCost = 0;
    std::optional<int32_t> ItemSlotA, ItemSlotB; // items that come with it
    FIELDS(OfferId, OfferAmount, CoinCost, ItemSlotA, ItemSlotB)
    bool operator==(const WardrobeSlotSetting&) const = default;
};
