#include "Domains/Store/ClosedStore.h"

void AddStore(Services& services) {
    services.Add<ClosedStore, IStoreDataProvider, INoAdsDataProvider, IStoreViewState>();
}
