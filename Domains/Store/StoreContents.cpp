#include "Domains/Store/StoreContents.h"
#include "Domains/Data/Common/WeightedItem.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

std::vector<ItemRewardData> StoreContents::Content(std::optional<uint32_t> coins, std::optional<uint32_t> gems,
                                                   std::optional<uint32_t> energy,
                                                   const std::vector<ItemIdAmount>& items) {
    std::vector<ItemRewardData> rewards;
    auto pay = [&](int32_t id, std::optional<uint32_t> amount) {
        if (amount && *amount > 0) rewards.push_back({id, int32_t(*amount), true});
    };
    pay(SpecialItemIds::CoinsItemID, coins);
    pay(SpecialItemIds::GemsItemID, gems);
    pay(SpecialItemIds::EnergyItemID, energy);
    for (auto& item : items) rewards.push_back(StoreUtils::ToItemRewardData(item));
    return rewards;
}

std::optional<std::vector<ItemRewardData>> StoreContents::GetRewardsOf(const std::string& productId) {
    auto find = [&](auto& settings) {
        return FindBy(settings, [](auto& setting) { return setting.Product().ProductId; }, productId);
    };
    auto& config = _store->Config();
    auto& packs = config.CurrencyPacksConfiguration;
    if (auto* coins = find(packs.CoinsOfferSettings)) return Content(coins->Reward, {}, {}, {});
    if (auto* gems = find(packs.GemsOfferSettings)) return Content({}, gems->Reward, {}, {});
    if (auto* energy = find(config.InAppOffersConfiguration.InAppsOfferSettings))
        return Content({}, energy->Gems, energy->Energy, {});
    if (auto* bundle = find(config.StoreBundlesConfiguration.BundleSettings)) return ContentOf(*bundle);
    if (auto* special = find(config.LimitedTimeOffersConfiguration.LimitedTimeOfferSettings))
        return ContentOf(*special);
    if (auto* noAds = find(config.RemoveAdsOffers.OfferSettings))
        return std::vector<ItemRewardData>{{SpecialItemIds::NoAdsItemID, noAds->DurationHours.value_or(0)}};
    if (auto* bag = find(config.GoodyBagsConfiguration.GoodyBagOfferPricingSettings)) return DrawGoodyBag(bag->OfferId);
    return {};
}

bool StoreContents::HasMet(const ItemIdAmount& thing) const {
    auto* item = _items->GetItem(thing.ItemId);
    return item && (item->ItemDepartmentType == ItemDepartmentType::Currency ||
                    _items->GetDiscoveredItemForCollection(item->ItemCollectionType));
}

// Keeps enough things to fill the bag, and scales the remaining chances to 100 percent.
void StoreContents::LeaveOutUnmet(std::vector<ItemIdAmount>& bag) const {
    for (auto thing = bag.end(); thing != bag.begin() && bag.size() > ThingsInABag;)
        if (!HasMet(*--thing)) thing = bag.erase(thing);
    int32_t percents = 0;
    for (auto& thing : bag) percents += thing.Amount;
    for (auto& thing : bag) thing.Amount = thing.Amount * 100 / std::max(percents, 1);
}

const std::vector<ItemIdAmount>& StoreContents::GoodyBagItems(int32_t offerId) {
    auto [known, isNew] = _goodyBagItems.try_emplace(offerId);
    if (isNew) {
        known->second = offerId == SpecialItemIds::GoodyBagJokerOfferID ? _bags->JokerGoodyBagItemIDCounts()
                                                                        : _bags->GetItemCountsFromGoodyBags(offerId);
        LeaveOutUnmet(known->second);
    }
    return known->second;
}

std::vector<ItemRewardData> StoreContents::DrawGoodyBag(int32_t offerId) {
    std::vector<WeightedItem<int32_t>> lines;
    for (auto& item : GoodyBagItems(offerId)) lines.push_back({item.ItemId, float(item.Amount)});
    std::vector<ItemRewardData> things;
    if (lines.size() < ThingsInABag) return things;
    while (things.size() < ThingsInABag) {
        auto* drawn = GetRandomWeightedResult(lines);
        things.push_back({drawn->Item, 1});
        lines.erase(lines.begin() + (drawn - lines.data()));
    }
    return things;
}
