#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Store/IGoodyBagOffers.h"
#include "Domains/Data/Store/INoAdsDataProvider.h"

// Answers as long as there is neither a store nor ads: no offer fills a goody bag, and no ad has to be stopped.
class ClosedStore : public Service,
                    public IGoodyBagOffers,
                    public INoAdsDataProvider,
                    public IMediationManager,
                    public IMediationBannerController {
public:
    ItemConfigs GetGoodyBagOfferItemsForItem(int32_t) const override { return {}; }
    std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const override { return {}; }
    void SetNoAdsPurchased(double) override {}
    std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const override {
        return rewards;
    }
    void DisableAds() override {}
    void DestroyBanners() override {}
};
