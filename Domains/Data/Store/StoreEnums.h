#pragma once
#include "engine/core/Record.h"

// How the player paid while the shop was open.
ENUM(StoreEngagementType, None AS("none"), Free AS("free"), IAP AS("iap"), RewardedVideo AS("rv"),
     SoftCurrency AS("sc"), PersonalOffer AS("po"))

// How often a coupon is announced.
ENUM(OfferFrequencyType, Daily, Lifetime)

// Whoever wants to know what the player did in the open shop.
class IStoreEngagement {
public:
    virtual ~IStoreEngagement() = default;
    virtual void HandleEngagement(StoreEngagementType engagement) = 0;
};
