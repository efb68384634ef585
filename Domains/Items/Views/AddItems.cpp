#include "Domains/Items/Gifts/GiftsDataProvider.h"
#include "Domains/Items/Gifts/ItemGiftsController.h"
#include "Domains/Items/GridDataProvider.h"
#include "Domains/Items/ItemsDataProvider.h"
#include "Domains/Items/ItemsRewardController.h"
#include "Domains/Items/ItemsService.h"
#include "Domains/Items/StorageDataProvider.h"

void AddItems(Services& services) {
    services.Add<ItemsDataProvider, IItemsDataProvider, IItemsDataSetter, ISavedDataLoader<OneTimeFlags>,
                 ISavedDataLoader<BoardSaveData>>();
    services.Add<StorageDataProvider, IStorageDataProvider, ISavedDataLoader<BoardSaveData>>();
    services.Add<GridDataProvider, IGridDataProvider, ISavedDataLoader<BoardSaveData>, ISavedDataUpdater>();
    services.Add<GiftsDataProvider, IGiftsDataProvider, ISavedDataLoader<GiftsSaveData>>();
    services.Add<ItemGiftsController, IItemsGiftsController>();
    services.Add<ItemsRewardController, IItemsRewardsController>();
    services.Add<ItemsService, IRemoteConfigLoader, IItemVisualConfigProvider>();
}
