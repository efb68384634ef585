#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

class INoAdsDataProvider {
public:
    virtual ~INoAdsDataProvider() = default;
    virtual void SetNoAdsPurchased(double hours) = 0;
    // Replaces hours without ads for players who see no ads anyway.
    virtual std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const = 0;
};
