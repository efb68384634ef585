#include "Domains/Store/ClosedStore.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"

ItemConfigs ClosedStore::GetGoodyBagOfferItemsForItem(int32_t) const {
    static constexpr int32_t FairItems[] = {90, 100, 116, 126, 64}; // a polo shirt, joggers, sneakers, heels, earrings
    ItemConfigs items;
    for (auto id : FairItems)
        if (auto* item = _itemsDataProvider->GetItem(id)) items.push_back(item);
    return items;
}

std::vector<ItemIdAmount> ClosedStore::GetItemCountsFromGoodyBags(int32_t) const {
    std::vector<ItemIdAmount> counts;
    for (auto* item : GetGoodyBagOfferItemsForItem(0)) counts.push_back({item->ID, 1});
    return counts;
}
