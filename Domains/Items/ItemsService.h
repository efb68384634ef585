#pragma once
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Store/IStoreDataProvider.h"

// Loads the configuration of items, once in each run and after the store's.
class ItemsService : public Service, public SheetLoader<ItemConfigurationParser>, public IItemVisualConfigProvider {
public:
    const ItemVisualConfiguration& VisualConfiguration() const override { return _visuals; }

private:
    void TakeConfiguration(ItemCollectionsConfiguration catalogue,
                           const IRemoteConfiguration* remoteConfiguration) override;
    void MapJokerRewardsItemSources();

    ItemVisualConfiguration _visuals;
    Inject<IItemsDataSetter> _itemsDataSetter;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IStoreDataProvider> _storeDataProvider;
};
