#pragma once
#include "engine/core/Record.h"

// How the player paid during a visit to the shop.
ENUM(StoreEngagementType, None AS("none"), Free AS("free"), IAP AS("iap"), RewardedVideo AS("rv"),
     SoftCurrency AS("sc"), PersonalOffer AS("po"))

// How often a popup announces a coupon.
ENUM(OfferFrequencyType, Daily, Lifetime)

// Notes what the player did during a visit to the shop.
class IStoreEngagement {
public:
    virtual ~IStoreEngagement() = default;
    virtual void HandleEngagement(StoreEngagementType engagement) = 0;
};
