#pragma once
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Store/INoAdsDataProvider.h"

// Saves nothing itself: the balances and the gifts do that.
class ItemsRewardController : public Service, public IItemsRewardsController {
public:
    std::vector<ItemRewardData> GenerateRewardsListFor(const ItemRewards& rewards) const override;

    void CollectCurrencyReward(CurrencyType currency, int32_t amount, Vec2 position, const RewardSource& source,
                               RewardPart part) override;
    void CollectReward(const ItemConfigAmount& reward, Vec2 position, const RewardSource& source,
                       RewardPart part) override;
    void CollectReward(const ItemRewardData& reward, Vec2 position, const RewardSource& source, RewardPart part,
                       const std::string& sprite, std::function<void()> onComplete) override;
    void HandleNoAdsReward(Vec2 position, int32_t hours, RewardPart part, const std::string& sprite,
                           std::function<void()> onComplete) override;

private:
    const ItemConfig* DrawItem(const ItemTypeRankAmount& reward) const;
    std::optional<CurrencyType> CurrencyOf(const ItemRewardData& reward) const;
    static void PayItem(const ItemConfig& item, int32_t amount, Vec2 position, RewardPart part,
                        std::function<void()> onComplete);

    Inject<IUserBalanceService> _userBalanceService;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<INoAdsDataProvider> _noAdsDataProvider;
    Inject<IMediationManager> _mediationManager;
    Inject<IMediationBannerController> _bannerController;
};
