#pragma once
#include "Domains/Data/Store/IStoreDataProvider.h"
#include "Domains/Store/StoreDataProvider.h"

// What lies in the goody bags, those of the shop and those on the board.
class GoodyBags : public Service, public IStoreDataProvider {
public:
    ItemConfigs GetGoodyBagOfferItemsForItem(int32_t goodyBagId) const override;
    std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const override;
    std::vector<ItemIdAmount> GetItemCountsFromGoodyBags(int32_t offerId) const override;
    std::optional<CaseRefillOfferSetting> CaseRefillByVideo() const override {
        return _store->Config().CaseRefillOffers.RvRefill;
    }

private:
    const ItemConfig* ItemOf(const GoodyBagSetting& option) const; // nullptr: the catalogue has none

    Inject<StoreDataProvider> _store;
    Inject<IItemsDataProvider> _items;
};
