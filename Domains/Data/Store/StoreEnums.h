#pragma once
#include "engine/core/Record.h"

// The sections of the shop, from top to bottom.
ENUM(StoreSectionType, None, LimitedTimeOffers, LimitedStoreDiscount, RemoveAdsOffers, Bundles, DailyDeals, SampleStore,
     GoodyBags, GemOffers, CoinOffers)

// What opened the shop.
ENUM(StoreOpeningType, StoreBtn AS("store_btn"), CoinBar AS("coin_bar"), GemBar AS("gems_bar"), OOC AS("ooc"),
     OOG AS("oog"), OOI AS("ooi"), SpecialOffer AS("special_offer"))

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
