#pragma once
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Offers/Configs/StoreOffers.h"

// What other features need from the store: the contents of goody bags, and what a video does for an empty case.
class IStoreDataProvider {
public:
    virtual ~IStoreDataProvider() = default;
    virtual ItemConfigs GetGoodyBagOfferItemsForItem(int32_t goodyBagId) const = 0; // draws new items each time
    virtual std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const = 0; // everything the joker's bag may hold
    // Everything that the bags of an offer may hold.
    virtual std::vector<ItemIdAmount> GetItemCountsFromGoodyBags(int32_t offerId) const = 0;
    // None: a video fills the case completely.
    virtual std::optional<CaseRefillOfferSetting> CaseRefillByVideo() const { return {}; }
};
