#include "Domains/Items/ItemsService.h"

void ItemsService::TakeConfiguration(ItemCollectionsConfiguration catalogue,
                                     const IRemoteConfiguration* remoteConfiguration) {
    if (catalogue.ItemConfigurations.empty())
        throw std::runtime_error("the configuration has no items, and nobody can play without them");
    using Utils = ConfigurationParsingUtils;
    if (remoteConfiguration) _visuals = Utils::GetConfigurationObject<ItemVisualConfiguration>(*remoteConfiguration);
    _itemsDataSetter->Init(std::move(catalogue));
    MapJokerRewardsItemSources();
}

// The joker's bag is the last one in the catalogue. It becomes a source of the items that it gives.
void ItemsService::MapJokerRewardsItemSources() {
    auto bags = _itemsDataProvider->GetItemsOfCollection(ItemCollectionType::GoodyBags);
    if (bags.empty()) return;
    int32_t joker = (*std::ranges::max_element(bags, {}, &ItemConfig::ID))->ID;
    for (auto& reward : _storeDataProvider->JokerGoodyBagItemIDCounts())
        if (auto* item = _itemsDataProvider->GetItem(reward.ItemId))
            _itemsDataSetter->AddItemCollectionSource(item->ItemCollectionType, joker);
}
