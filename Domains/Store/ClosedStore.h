#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Store/INoAdsDataProvider.h"
#include "Domains/Data/Store/IStoreDataProvider.h"

// Answers as long as there is neither a store nor ads: every goody bag holds the same things, and no ad has to be
// stopped.
class ClosedStore : public Service,
                    public IStoreDataProvider,
                    public INoAdsDataProvider,
                    public IMediationManager,
                    public IMediationBannerController {
public:
    ItemConfigs GetGoodyBagOfferItemsForItem(int32_t) const override;
    std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const override { return {}; }
    std::vector<ItemIdAmount> GetItemCountsFromGoodyBags(int32_t) const override;
    void SetNoAdsPurchased(double) override {}
    std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const override {
        return rewards;
    }
    void DisableAds() override {}
    void DestroyBanners() override {}

private:
    Inject<IItemsDataProvider> _itemsDataProvider;
};
