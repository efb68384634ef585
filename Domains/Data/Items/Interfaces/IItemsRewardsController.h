#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"
#include "Domains/Data/Items/ItemRewards.h"
#include "Domains/Data/Items/ItemValues.h"

// What of a reward happens now: it may be granted first and shown later, or shown only.
ENUM(RewardPart, DataAndView, DataOnly, ViewOnly)

// Pays rewards out: currency into the balance, items into the gifts queue. The source tells analytics what for.
class IItemsRewardsController {
public:
    virtual ~IItemsRewardsController() = default;
    virtual std::vector<ItemRewardData> GenerateRewardsListFor(const ItemRewards& rewards) const = 0;

    virtual void CollectCurrencyReward(CurrencyType currency, int32_t amount, Vec2 position, const std::string& source,
                                       RewardPart part = RewardPart::DataAndView) = 0;
    virtual void CollectReward(const ItemConfigAmount& reward, Vec2 position, const std::string& source,
                               RewardPart part = RewardPart::DataAndView) = 0;
    // `onComplete` runs at the end of a flight, never for a currency. `sprite` is the picture of hours without ads.
    virtual void CollectReward(const ItemRewardData& reward, Vec2 position, const std::string& source,
                               RewardPart part = RewardPart::DataAndView, const std::string& sprite = {},
                               std::function<void()> onComplete = {}) = 0;
    virtual void HandleNoAdsReward(Vec2 position, int32_t hours, RewardPart part, const std::string& sprite = {},
                                   std::function<void()> onComplete = {}) = 0;
};
