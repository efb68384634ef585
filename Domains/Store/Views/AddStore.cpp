#include "Domains/Store/ClosedStore.h"
#include "Domains/Store/GoodyBags.h"
#include "Domains/Store/NoAdsDataProvider.h"

void AddStore(Services& services) {
    services.Add<StoreDataProvider, IRemoteConfigLoader, ISavedDataLoader<StoreSaveData>>();
    services.Add<NoAdsDataProvider, INoAdsDataProvider, INoAdsState, IMediationOffersDataProvider,
                 ISavedDataLoader<StoreSaveData>>();
    services.Add<GoodyBags, IStoreDataProvider>();
    services.Add<ClosedStore, IStoreViewState>();
}
