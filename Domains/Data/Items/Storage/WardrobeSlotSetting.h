#pragma once
#include "engine/core/Record.h"

// An offer of more slots in the wardrobe.
struct WardrobeSlotSetting {
    int32_t OfferId = 0;
    int32_t OfferAmount = 0; // how many places the offer adds
    uint32_t CoinCost = 0;
    std::optional<int32_t> ItemSlotA, ItemSlotB; // items that are part of the offer
    FIELDS(OfferId, OfferAmount, CoinCost, ItemSlotA, ItemSlotB)
    bool operator==(const WardrobeSlotSetting&) const = default;
};
