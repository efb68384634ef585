#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Store/StoreDataProvider.h"

// A few gems for a video, some times a day, in place of a pack for money.
class FreeGems : public Service {
public:
    // nullptr: there are none for this pack, or no more today.
    const RVCurrencyOfferSetting* InPlaceOf(const CurrencyOfferSetting& pack) const;
    void Grant(const RVCurrencyOfferSetting& offer, Vec2 from);

private:
    int64_t CountOfToday() const;
    Inject<StoreDataProvider> _store;
    Inject<IItemsRewardsController> _rewards;
};
