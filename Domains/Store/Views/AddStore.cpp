#include "Domains/Store/EnergyRefills.h"
#include "Domains/Store/FreeGems.h"
#include "Domains/Store/GoodyBags.h"
#include "Domains/Store/ItemsStore.h"
#include "Domains/Store/NoAdsDataProvider.h"
#include "Domains/Store/NoAdsPopupController.h"
#include "Domains/Store/Offers/OfferService.h"
#include "Domains/Store/PurchaseService.h"
#include "Domains/Store/StoreContents.h"
#include "Domains/Store/StoreCoupon.h"
#include "Domains/Store/StoresOffersManager.h"
#include "Domains/Store/TodaysSpecials.h"
#include "Domains/Store/Views/PaymentViews.h"

void AddStore(Services& services) {
    services.Add<StoreDataProvider, IRemoteConfigLoader, ISavedDataLoader<StoreSaveData>>();
    services.Add<NoAdsDataProvider, INoAdsDataProvider, INoAdsState, IMediationOffersDataProvider,
                 ISavedDataLoader<StoreSaveData>>();
    services.Add<GoodyBags, IStoreDataProvider>();
    services.Add<StoreContents, IPurchaseContents>();
    services.Add<LocalShop, IPurchases>();
    services.Add<PurchaseService, IPurchaseService, IStartupStep, ISavedPart>();
    services.Add<PaymentViews>();
    services.Add<FreeGems>();
    services.Add<StoreCashier>();
    services.Add<TodaysSpecials>();
    services.Add<PersonalOfferDataProvider, ISavedDataLoader<StoreSaveData>, IPurchaseContents>();
    services.Add<PapOfferDataProvider, ISavedDataLoader<StoreSaveData>, IPurchaseContents>();
    services.Add<PersonalOfferService, BaseOfferService, IStartupStep>();
    services.Add<PapOfferService, BaseOfferService, IStartupStep>();
    services.Add<StoresOffersManager, IStoreViewState, IOutOfResourceHandler, IEpisodeTransitionHandler,
                 IAppLaunchHandler>();
    services.Add<StoreCoupon, IAppLaunchHandler, IRvDiscountProgress, ISavedDataLoader<StoreSaveData>>();
    services.Add<DailyDeals>();
    services.Add<EnergyRefills>();
    services.Add<NoAdsPopupController>();
    services.Add<SampleStore>();
}
