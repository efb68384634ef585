#pragma once
#include "Domains/Data/Store/IStoreDataProvider.h"
#include "Domains/Store/StoreDataProvider.h"

// Draws the contents of goody bags, in the shop and on the board.
class GoodyBags : public Service, public IStoreDataProvider {
public:
    ItemConfigs GetGoodyBagOfferItemsForItem(int32_t goodyBagId) const override;
    std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const override;
    std::vector<ItemIdAmount> GetItemCountsFromGoodyBags(int32_t offerId) const override;
    std::optional<CaseRefillOfferSetting> CaseRefillByVideo() const override {
        return _store->Config().CaseRefillOffers.RvRefill;
    }

private:
    const ItemConfig* ItemOf(const GoodyBagSetting& option) const; // nullptr: nothing in the catalogue fits

    Inject<StoreDataProvider> _store;
    Inject<IItemsDataProvider> _items;
};
