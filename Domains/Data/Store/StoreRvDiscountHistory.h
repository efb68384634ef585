#pragma once
#include "engine/core/Record.h"

// A price cut that the player earns by watching videos.
struct StoreRvDiscountItem {
    std::string OfferName;
    bool IsActive = false;
    int64_t LastOfferPopupShownTime = 0;
    int64_t OfferActivationTime = 0;
    int32_t RewardVideoCount = 0;
    int64_t ConsumedTime = 0;

    FIELDS(OfferName, IsActive, LastOfferPopupShownTime, OfferActivationTime, RewardVideoCount, ConsumedTime)
    bool operator==(const StoreRvDiscountItem&) const = default;
};

struct StoreRvDiscountHistory {
    std::optional<StoreRvDiscountItem> PossibleOffer;
    std::set<std::string> BlockedOfferNames; // never offered again

    FIELDS(PossibleOffer, BlockedOfferNames)
    bool operator==(const StoreRvDiscountHistory&) const = default;
};
