#include "Domains/Store/ClosedStore.h"

ItemConfigs ClosedStore::GetGoodyBagOfferItemsForItem(int32_t) const {
    static constexpr int32_t FairItems[] = {90, 100, 116, 126, 64}; // a polo shirt, joggers, sneakers, heels, earrings
    ItemConfigs items;
    for (auto id : FairItems)
        if (auto* item = _itemsDataProvider->GetItem(id)) items.push_back(item);
    return items;
}
