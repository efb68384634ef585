/*
 * Fills a goody bag from its store offer instead of from weighted outputs, and repeats offer items
 * at random if there are too few.
 */
#include "Domains/Data/Items/Grid/Packs.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "engine/core/Log.h"

void GoodyBagGridItem::SetupSpawningSequencer(int32_t count) {
    _itemsToSpawn.Clear();
    if (count <= 0) return;
    std::vector<int32_t> items;
    for (auto* item : _storeDataProvider->GetGoodyBagOfferItemsForItem(Id())) items.push_back(item->ID);
    if (items.empty()) return LogError(Format("Goody bag %d gives nothing: no offer fills it", int(Id())), "GoodyBag");
    EnumerableExtensions::ShuffleInPlace(items);
    while (int32_t(items.size()) < count) items.push_back(EnumerableExtensions::RandomItem(items));
    // Five offer items for a count of 3 lose two here, and the shuffle has left it to chance which
    // ones.
    items.resize(size_t(count));
    _status = ItemCaseChargingStatus::Charging;
    _itemsToSpawn = {items, true};
}
