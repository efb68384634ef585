#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/IStoreViewState.h"
#include "Domains/Store/StoreDataProvider.h"

// Opens the store, unless the player is in a lesson or an offer comes in its place.
class StoresOffersManager : public Service, public IStoreViewState {
public:
    bool CanOpenStoreWithTrigger(StoreOpeningType trigger) const override; // may open an offer: ask right before
    bool TryPresentStoreWithData(std::shared_ptr<StorePopupData> data) override;

private:
    Inject<StoreDataProvider> _store;
    Inject<IPopupManager> _popupManager;
    Inject<IFtueDataProvider> _ftueDataProvider;
};
