#include "Domains/Items/ItemsRewardController.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Currency/CurrencyUtils.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/core/Log.h"

static bool WithData(RewardPart part) { return part != RewardPart::ViewOnly; }
static bool WithView(RewardPart part) { return part != RewardPart::DataOnly; }

// ---- what is in a reward

// Cases only come from departments that the player has seen.
const ItemConfig* ItemsRewardController::DrawItem(const ItemTypeRankAmount& reward) const {
    auto group = reward.ItemCollectionGroupType;
    ItemConfigs pool;
    if (group == ItemCollectionGroupType::CaseItems) {
        for (auto department : _itemsDataProvider->GetDiscoveredDepartments())
            for (auto* item : _itemsDataProvider->GetItemsOfDepartment(department))
                if (item->Rank == reward.Rank && item->ItemType == group) pool.push_back(item);
    } else {
        auto collections = _itemsDataProvider->GetCollectionsOfGroupTypeAndDepartment(group, ItemDepartmentType::All);
        for (auto collection : collections)
            if (auto* item = _itemsDataProvider->GetItemOfRankAndCollection(reward.Rank, collection))
                pool.push_back(item);
    }
    return pool.empty() ? nullptr : EnumerableExtensions::RandomItem(pool);
}

std::vector<ItemRewardData> ItemsRewardController::GenerateRewardsListFor(const ItemRewards& rewards) const {
    std::vector<ItemRewardData> list;
    if (rewards.Item) list.push_back({rewards.Item->ItemId, rewards.Item->Amount});
    for (auto& reward : rewards.TypeRanks)
        if (auto* item = DrawItem(reward)) list.push_back({item->ID, reward.Amount});
    for (auto& reward : rewards.CollectionRanks)
        if (auto* item = _itemsDataProvider->GetItemOfRankAndCollection(reward.Rank, reward.CollectionType))
            list.push_back({item->ID, reward.Amount});
    if (rewards.Coins) list.push_back({SpecialItemIds::CoinsItemID, *rewards.Coins, true});
    if (rewards.Gems) list.push_back({SpecialItemIds::GemsItemID, *rewards.Gems, true});
    if (rewards.Energy) list.push_back({SpecialItemIds::EnergyItemID, *rewards.Energy, true});
    if (rewards.NoAdsHours) list.push_back({SpecialItemIds::NoAdsItemID, *rewards.NoAdsHours});
    if (rewards.Spins) list.push_back({SpecialItemIds::SpinItemID, *rewards.Spins});
    return _noAdsDataProvider->InvalidateRewardsWithNoAdsState(std::move(list));
}

// ---- paying a reward

static std::vector<AnalyticsParameter> ParametersOf(const RewardSource& source) {
    std::vector<AnalyticsParameter> parameters;
    if (!source.Action.empty()) parameters.push_back({CurrencyKeys::AnalyticsActionKey, source.Action});
    parameters.push_back({CurrencyKeys::AnalyticsSoftCurrencySourceKey, source.Name});
    return parameters;
}

void ItemsRewardController::CollectCurrencyReward(CurrencyType currency, int32_t amount, Vec2 position,
                                                  const RewardSource& source, RewardPart part) {
    auto collection = CurrencyUtils::ToCollectionType(currency);
    if (amount < 1 || !collection) return;
    if (WithData(part)) _userBalanceService->UpdateCurrency(currency, amount, true, ParametersOf(source));
    if (WithView(part))
        UiEventsObserver::FireEvent<UIEvents::UiCollectionUpdate>(
            CurrencyUiCollectionData{position, *collection, amount});
}

void ItemsRewardController::CollectReward(const ItemConfigAmount& reward, Vec2 position, const RewardSource& source,
                                          RewardPart part) {
    auto* item = reward.ItemConfigData;
    if (!item) return;
    auto currency = CurrencyUtils::ToCurrencyType(item->ItemCollectionType); // boosters have none
    if (!reward.UseAsCurrency || !currency || item->ItemDepartmentType != ItemDepartmentType::Currency)
        return PayItem(*item, reward.Count, position, part, {});
    CollectCurrencyReward(*currency, item->Value, position, source, part);
}

static void AddGifts(int32_t itemId, int32_t amount) {
    for (int32_t i = 0; i < amount; ++i) ItemObserver::FireEvent<ItemEvent::ItemGiftAdded>(itemId);
}

// Nothing if the reward is an item. Players get coins, gems and energy even if the sheet lacks them by mistake.
std::optional<CurrencyType> ItemsRewardController::CurrencyOf(const ItemRewardData& reward) const {
    if (!reward.AsCurrency) return {};
    if (reward.ItemId == SpecialItemIds::CoinsItemID) return CurrencyType::Coins;
    if (reward.ItemId == SpecialItemIds::GemsItemID) return CurrencyType::Gems;
    if (reward.ItemId == SpecialItemIds::EnergyItemID) return CurrencyType::Energy;
    auto* item = _itemsDataProvider->GetItem(reward.ItemId);
    if (!item || item->ItemDepartmentType != ItemDepartmentType::Currency) return {};
    return CurrencyUtils::ToCurrencyType(item->ItemCollectionType);
}

void ItemsRewardController::CollectReward(const ItemRewardData& reward, Vec2 position, const RewardSource& source,
                                          RewardPart part, const std::string& sprite,
                                          std::function<void()> onComplete) {
    if (reward.ItemId == SpecialItemIds::SpinItemID) return; // the wheel counts its turns itself
    if (reward.ItemId == SpecialItemIds::NoAdsItemID)
        return HandleNoAdsReward(position, reward.Amount, part, sprite, std::move(onComplete));
    if (auto currency = CurrencyOf(reward))
        return CollectCurrencyReward(*currency, reward.Amount, position, source, part);
    if (auto* item = _itemsDataProvider->GetItem(reward.ItemId))
        return PayItem(*item, reward.Amount, position, part, std::move(onComplete));
    if (WithData(part)) {
        LogError(Format("Reward %d is an unknown item. It waits among the gifts until the sheet has it",
                        int(reward.ItemId)));
        AddGifts(reward.ItemId, reward.Amount);
    }
    if (onComplete) onComplete(); // there is no picture that could fly
}

void ItemsRewardController::PayItem(const ItemConfig& item, int32_t amount, Vec2 position, RewardPart part,
                                    std::function<void()> onComplete) {
    if (amount < 1) return;
    if (WithData(part)) AddGifts(item.ID, amount);
    if (!WithView(part)) return;
    if (UiEventsObserver::HasListeners(UIEvents::UiGiftUpdate))
        UiEventsObserver::FireEvent<UIEvents::UiGiftUpdate>(UiGiftItemUpdateData{position, &item, amount, onComplete});
    else if (onComplete) onComplete(); // this scene shows no flights, so don't wait for one
}

void ItemsRewardController::HandleNoAdsReward(Vec2 position, int32_t hours, RewardPart part, const std::string& sprite,
                                              std::function<void()> onComplete) {
    if (WithData(part)) {
        _noAdsDataProvider->SetNoAdsPurchased(hours);
        _mediationManager->DisableAds();
        _bannerController->DestroyBanners();
        if (onComplete) std::exchange(onComplete, {})();
    }
    if (!WithView(part) || sprite.empty()) return;
    if (UiEventsObserver::HasListeners(UIEvents::UiGiftSpriteUpdate))
        UiEventsObserver::FireEvent<UIEvents::UiGiftSpriteUpdate>(UiGiftSpriteUpdateData{position, sprite, onComplete});
    else if (onComplete) onComplete();
}
