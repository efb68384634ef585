#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"
#include "Domains/Data/Items/ItemRewards.h"
#include "Domains/Data/Items/ItemValues.h"

// A reward can be paid at once and shown later.
ENUM(RewardPart, DataAndView, DataOnly, ViewOnly)

// Pays rewards: currency goes to the balance, items to the gifts queue. Analytics report the source.
class IItemsRewardsController {
public:
    virtual ~IItemsRewardsController() = default;
    virtual std::vector<ItemRewardData> GenerateRewardsListFor(const ItemRewards& rewards) const = 0;

    virtual void CollectCurrencyReward(CurrencyType currency, int32_t amount, Vec2 position, const RewardSource& source,
                                       RewardPart part = RewardPart::DataAndView) = 0;
    virtual void CollectReward(const ItemConfigAmount& reward, Vec2 position, const RewardSource& source,
                               RewardPart part = RewardPart::DataAndView) = 0;
    // `onComplete` runs when the reward has flown to its place, but never for a currency. `sprite` is the picture for
    // hours without ads.
    virtual void CollectReward(const ItemRewardData& reward, Vec2 position, const RewardSource& source,
                               RewardPart part = RewardPart::DataAndView, const std::string& sprite = {},
                               std::function<void()> onComplete = {}) = 0;
    virtual void HandleNoAdsReward(Vec2 position, int32_t hours, RewardPart part, const std::string& sprite = {},
                                   std::function<void()> onComplete = {}) = 0;
};
