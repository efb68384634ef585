#include "Domains/Store/ClosedStore.h"
#include "Domains/Store/GoodyBags.h"
#include "Domains/Store/NoAdsDataProvider.h"
#include "Domains/Store/PurchaseService.h"
#include "Domains/Store/StoreContents.h"
#include "platform/purchases/LocalShop.h"

void AddStore(Services& services) {
    services.Add<StoreDataProvider, IRemoteConfigLoader, ISavedDataLoader<StoreSaveData>>();
    services.Add<NoAdsDataProvider, INoAdsDataProvider, INoAdsState, IMediationOffersDataProvider,
                 ISavedDataLoader<StoreSaveData>>();
    services.Add<GoodyBags, IStoreDataProvider>();
    services.Add<StoreContents, IPurchaseContents>();
    services.Add<LocalShop, IPurchases>();
    services.Add<PurchaseService, IPurchaseService>();
    services.Add<ClosedStore, IStoreViewState>();
}
