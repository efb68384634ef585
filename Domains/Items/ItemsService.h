#pragma once
#include "Domains/Data/Configuration/IRemoteConfigLoader.h"
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Store/IGoodyBagOffers.h"

// Takes the item configuration in, once in a run and after that of the store.
class ItemsService : public Service, public IRemoteConfigLoader, public IItemVisualConfigProvider {
public:
    void LoadRemoteData(const IRemoteConfiguration& remoteConfiguration) override;
    void Load(ItemCollectionsConfiguration catalogue, ItemVisualConfiguration visuals);
    bool IsLoaded() const override { return _isLoaded; }
    const ItemVisualConfiguration& VisualConfiguration() const override { return _visuals; }

private:
    void MapJokerRewardsItemSources();

    ItemVisualConfiguration _visuals;
    bool _isLoaded = false;
    Inject<IItemsDataSetter> _itemsDataSetter;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IGoodyBagOffers> _goodyBagOffers;
};
