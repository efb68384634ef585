#pragma once
#include "Domains/Data/Store/INoAdsDataProvider.h"
#include "Domains/Data/Store/IStoreDataProvider.h"
#include "Domains/Data/Store/IStoreViewState.h"

// Answers until there is a store: every goody bag holds the same things.
class ClosedStore : public Service, public IStoreDataProvider, public INoAdsDataProvider, public IStoreViewState {
public:
    ItemConfigs GetGoodyBagOfferItemsForItem(int32_t) const override;
    std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const override { return {}; }
    std::vector<ItemIdAmount> GetItemCountsFromGoodyBags(int32_t) const override;
    void SetNoAdsPurchased(double) override {}
    std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const override {
        return rewards;
    }
    bool CanOpenStoreWithTrigger(StoreOpeningType) const override { return false; }
    bool TryPresentStoreWithData(std::shared_ptr<StorePopupData>) override { return false; }

private:
    Inject<IItemsDataProvider> _itemsDataProvider;
};
