#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Store/StoreDataProvider.h"

// A few gems for a video, a few times a day, instead of a pack for money.
class FreeGems : public Service {
public:
    // nullptr: no video replaces this pack, or not again today.
    const RVCurrencyOfferSetting* InPlaceOf(const CurrencyOfferSetting& pack) const;
    void Grant(const RVCurrencyOfferSetting& offer, Vec2 from);

private:
    int64_t CountOfToday() const;
    Inject<StoreDataProvider> _store;
    Inject<IItemsRewardsController> _rewards;
};
