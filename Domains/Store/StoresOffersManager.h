#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Store/IStoreViewState.h"
#include "Domains/Data/Store/IStoresOffersManager.h"
#include "Domains/Store/Offers/OfferConfig.h"
#include "Domains/Store/StoreDataProvider.h"

// Opens the store, unless the player is in a lesson or an offer opens instead. Every moment at which an offer may open
// goes through here: personal offers are asked first, and at most one offer opens.
class StoresOffersManager : public Service,
                            public IStoreViewState,
                            public IOutOfResourceHandler,
                            public IEpisodeTransitionHandler,
                            public IAppLaunchHandler {
public:
    bool CanOpenStoreWithTrigger(StoreOpeningType trigger) const override; // may open an offer: ask right before
    bool TryPresentStoreWithData(std::shared_ptr<StorePopupData> data) override;

    bool TryHandleOutOfCoins() override { return TryHandle({OfferTriggerType::OutOfCoins}); }
    bool TryHandleOutOfGems() override { return TryHandle({OfferTriggerType::OutOfGems}); }
    bool TryHandleOutOfEnergy() override { return TryHandle({OfferTriggerType::OutOfEnergy}); }
    bool TryHandleOutOfSketches() override { return TryHandle({OfferTriggerType::OutOfSketches}); }
    bool TryHandleOutOfItems(ItemCollectionType collection) override {
        return TryHandle({OfferTriggerType::OutOfItems, int32_t(collection)});
    }
    bool TryHandleTransitionToEpisode(int32_t episodeId) override {
        return TryHandle({OfferTriggerType::EpisodeStart, episodeId});
    }
    void TryHandleAppLaunch() override { TryHandle({OfferTriggerType::AppLaunch}); }

private:
    void Start() override;
    static bool AwaitsPictures(OfferTriggerType moment);
    bool TryHandle(OfferTrigger trigger) const;
    Task<> HandleWithPictures(OfferTrigger trigger) const;

    Inject<StoreDataProvider> _store;
    Inject<IPopupManager> _popupManager;
    Inject<IFtueDataProvider> _ftueDataProvider;
};
