#pragma once
#include "Domains/Data/Popups/PopupData.h"

ENUM(StoreSectionType, None, LimitedTimeOffers, LimitedStoreDiscount, RemoveAdsOffers, Bundles, DailyDeals, SampleStore,
     GoodyBags, GemOffers, CoinOffers)

// What opens the store: a button, or something that has run out.
ENUM(StoreOpeningType, StoreBtn AS("store_btn"), CoinBar AS("coin_bar"), GemBar AS("gems_bar"), OOC AS("ooc"),
     OOG AS("oog"), OOI AS("ooi"), SpecialOffer AS("special_offer"))

struct StoreSectionOpenData {
    StoreSectionType TargetSection{};
    bool IsImmediately = false; // false: the store scrolls there after opening
};

class StorePopupData : public PopupData {
public:
    StorePopupData(StoreOpeningType trigger, std::string screenName, std::optional<StoreSectionOpenData> section = {})
        : TriggerType(trigger), ScreenName(std::move(screenName)), SectionOpenData(section) {}

    StoreOpeningType TriggerType;
    std::string ScreenName; // the screen from which the player came
    std::optional<StoreSectionOpenData> SectionOpenData;
};

// Opens the store, unless it is closed to this player or an offer opens instead.
class IStoreViewState {
public:
    virtual ~IStoreViewState() = default;
    virtual bool CanOpenStoreWithTrigger(StoreOpeningType trigger) const = 0;
    virtual bool TryPresentStoreWithData(std::shared_ptr<StorePopupData> data) = 0; // false: the store stays closed
};
