#pragma once
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Offers/Configs/StoreOffers.h"

// What others need to know of the store. Its offers fill the goody bags.
class IStoreDataProvider {
public:
    virtual ~IStoreDataProvider() = default;
    virtual ItemConfigs GetGoodyBagOfferItemsForItem(int32_t goodyBagId) const = 0; // drawn anew each time
    virtual std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const = 0;        // all that the joker's may hold
    virtual std::vector<ItemIdAmount> GetItemCountsFromGoodyBags(int32_t offerId) const = 0; // the same of an offer
    // What a video does for an empty case; none: it is full at once.
    virtual std::optional<CaseRefillOfferSetting> CaseRefillByVideo() const { return {}; }
};
