#pragma once
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Store/IStoreDataProvider.h"

// Takes the item configuration in, once in a run and after that of the store.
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
