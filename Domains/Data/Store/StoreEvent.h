#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Offers/Configs/OfferConfigs.h"
#include "Domains/Data/Offers/Configs/StoreOffers.h"

// An offer that the game has opened.
struct OfferTriggerEventData {
    ::OfferType OfferType{};
    OfferOption Option;
};
struct OfferPurchaseEventData {
    ::OfferType OfferType{};
    OfferOption Option;
};

// Nothing fires StoreInit yet.
ENUM(StoreEvent, StoreInit, StoreCapsReset, MediationInterstitialAdShown, RvDiscountOfferActivated,
     RvDiscountOfferDeactivated, RvDiscountOfferConsumed, OfferPurchased, OfferTriggered)

template <> struct Carried<StoreEvent::RvDiscountOfferActivated> : With<RvDiscountOfferSetting> {};
template <> struct Carried<StoreEvent::RvDiscountOfferDeactivated> : With<RvDiscountOfferSetting> {};
template <> struct Carried<StoreEvent::RvDiscountOfferConsumed> : With<RvDiscountOfferSetting> {};
template <> struct Carried<StoreEvent::OfferPurchased> : With<OfferPurchaseEventData> {};
template <> struct Carried<StoreEvent::OfferTriggered> : With<OfferTriggerEventData> {};
using StoreObserver = Observer<StoreEvent>;
