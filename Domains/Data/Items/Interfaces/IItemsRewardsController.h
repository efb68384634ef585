#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"
#include "Domains/Data/Items/ItemValues.h"

// What a record of a configuration promises shows in its members; it may be several of these.
template <class T>
concept ISingleItemReward = requires(const T& record) { std::optional<ItemIdAmount>(record.ItemReward); };
template <class T>
concept IItemTypeRankRewards = requires(const T& record) { std::vector<ItemTypeRankAmount>(record.ItemRewards); };
template <class T>
concept IItemCollectionRankRewards =
    requires(const T& record) { std::vector<ItemCollectionRankAmount>(record.ItemRewards); };
template <class T>
concept IItemCurrencyRewards = requires(const T& record) { record.Coins, record.Gems, record.Energy; };
template <class T>
concept INoAdsRewards = requires(const T& record) { record.NoAdsHours; };
template <class T>
concept ISpinRewards = requires(const T& record) { record.Spins; };
template <class T>
concept IItemRewards = ISingleItemReward<T> || IItemTypeRankRewards<T> || IItemCollectionRankRewards<T> ||
                       IItemCurrencyRewards<T> || INoAdsRewards<T> || ISpinRewards<T>;

// All that can be promised. The controller turns it into a list of rewards.
struct ItemRewards {
    std::optional<ItemIdAmount> Item;
    std::vector<ItemTypeRankAmount> TypeRanks; // each: a random item of that group and rank
    std::vector<ItemCollectionRankAmount> CollectionRanks;
    std::optional<int32_t> Coins, Gems, Energy;
    std::optional<int32_t> NoAdsHours;
    std::optional<int32_t> Spins;

    template <IItemRewards T> static ItemRewards Of(const T& record) {
        ItemRewards rewards;
        if constexpr (ISingleItemReward<T>) rewards.Item = record.ItemReward;
        if constexpr (IItemTypeRankRewards<T>) rewards.TypeRanks = record.ItemRewards;
        if constexpr (IItemCollectionRankRewards<T>) rewards.CollectionRanks = record.ItemRewards;
        if constexpr (IItemCurrencyRewards<T>)
            rewards.Coins = record.Coins, rewards.Gems = record.Gems, rewards.Energy = record.Energy;
        if constexpr (INoAdsRewards<T>) rewards.NoAdsHours = record.NoAdsHours;
        if constexpr (ISpinRewards<T>) rewards.Spins = record.Spins;
        return rewards;
    }
};

// What of a reward happens now: it may be granted first and shown later, or shown only.
ENUM(RewardPart, DataAndView, DataOnly, ViewOnly)

// Pays rewards out: currency into the balance, items into the gifts queue. The source tells analytics what for.
class IItemsRewardsController {
public:
    virtual ~IItemsRewardsController() = default;
    virtual std::vector<ItemRewardData> GenerateRewardsListFor(const ItemRewards& rewards) const = 0;
    std::vector<ItemRewardData> GenerateRewardsListFor(const IItemRewards auto& record) const {
        return GenerateRewardsListFor(ItemRewards::Of(record));
    }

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
