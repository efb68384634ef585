#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Store/StoreCashier.h"

// Energy for players who have run out. The pack for money grows with each purchase and starts small again after some
// days without a purchase.
class EnergyRefills : public Service {
public:
    const EnergyRefillOffers& Offers() const { return _store->Config().EnergyRefillOffers; }
    bool IsFree() const; // true for the first refill after the energy has run out; it is then the only offer
    bool IsPaidByVideos() const;
    const InAppsOfferSetting* ForMoney() const; // nullptr: none in the sheet

    bool TryRefill(const EnergyRefillOfferSetting& offer, Vec2 from); // false: too few gems

private:
    void Start() override;
    void Climb(const Purchase& purchase);
    void Report(const char* source) const;

    Inject<StoreDataProvider> _store;
    Inject<StoreCashier> _cashier;
    Inject<IPurchaseService> _purchases;
    Inject<IItemsRewardsController> _rewards;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<ICurrentEpisode> _episode;
    Inject<IPlayerStateSaver> _saver;
};
