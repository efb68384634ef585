#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

class INoAdsDataProvider {
public:
    virtual ~INoAdsDataProvider() = default;
    virtual void SetNoAdsPurchased(double hours) = 0;
    // Who sees no ads anyway gets something else for hours without them.
    virtual std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const = 0;
};
