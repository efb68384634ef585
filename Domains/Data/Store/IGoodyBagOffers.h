#pragma once
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"

// What goody bags hold: the store's offers fill them.
class IGoodyBagOffers {
public:
    virtual ~IGoodyBagOffers() = default;
    virtual ItemConfigs GetGoodyBagOfferItemsForItem(int32_t goodyBagId) const = 0; // drawn anew each time
    virtual std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const = 0;        // all that the joker's may hold
};
