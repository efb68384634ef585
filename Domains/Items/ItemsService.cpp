#include "Domains/Items/ItemsService.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"

void ItemsService::LoadRemoteData(const IRemoteConfiguration& remoteConfiguration) {
    if (_isLoaded) return;
    using Utils = ConfigurationParsingUtils;
    auto catalogue = Utils::GetConfigurationObject<ItemCollectionsConfiguration>(remoteConfiguration);
    if (catalogue.ItemConfigurations.empty())
        throw std::runtime_error("the configuration has no items: nobody can play without them");
    Load(std::move(catalogue), Utils::GetConfigurationObject<ItemVisualConfiguration>(remoteConfiguration));
}

void ItemsService::Load(ItemCollectionsConfiguration catalogue, ItemVisualConfiguration visuals) {
    if (_isLoaded) return;
    _visuals = std::move(visuals);
    _itemsDataSetter->Init(std::move(catalogue));
    MapJokerRewardsItemSources();
    _isLoaded = true;
}

// The joker's bag, the last one of the catalogue, counts among the places where its items come from.
void ItemsService::MapJokerRewardsItemSources() {
    auto bags = _itemsDataProvider->GetItemsOfCollection(ItemCollectionType::GoodyBags);
    if (bags.empty()) return;
    int32_t joker = (*std::ranges::max_element(bags, {}, &ItemConfig::ID))->ID;
    for (auto& reward : _goodyBagOffers->JokerGoodyBagItemIDCounts())
        if (auto* item = _itemsDataProvider->GetItem(reward.ItemId))
            _itemsDataSetter->AddItemCollectionSource(item->ItemCollectionType, joker);
}
