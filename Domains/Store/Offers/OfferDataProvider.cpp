/*
 * Decides which size of each offer a player gets and what it contains. LoadSavedData has to come
 * first, because it sets the saved data and fills the lists of offers and sizes. Renew is the
 * centre: it turns down offers that aren't for the player, lets OptionFor choose a size, and
 * starts a new period when the record has been bought, has ended or holds another size. The
 * derived classes supply the records, the config tables and the way rewards are made.
 */
#include "Domains/Store/Offers/OfferDataProvider.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static constexpr const char* LogTag = "OfferDataProvider";

void BaseOfferDataProvider::LoadSavedData(StoreSaveData& record) {
    // Only the address is kept, so the record has to stay where it is for as long as this provider
    // is used.
    _saved = &record;
    TakeConfiguration(_store->Config());
}

// ---- offers and their sizes

const OfferConfig* BaseOfferDataProvider::GetOfferConfig(int32_t offerId) const {
    return FindBy(_configs, &OfferConfig::OfferId, offerId);
}

std::vector<int32_t> BaseOfferDataProvider::GetActiveOfferIds() const {
    std::vector<int32_t> ids;
    for (auto& config : _configs)
        if (config.IsActive && !std::ranges::count(ids, config.OfferId)) ids.push_back(config.OfferId);
    return ids;
}

const OfferOptionSetting* BaseOfferDataProvider::GetOfferOptionSetting(OfferOption option) const {
    return FindBy(_options, &OfferOptionSetting::Option, option);
}

const OfferOptionSetting* BaseOfferDataProvider::GetOfferOptionForProduct(const std::string& productId) const {
    return FindBy(_options, [](auto& option) { return option.Product.ProductId; }, productId);
}

std::vector<int32_t> BaseOfferDataProvider::OptionsOf(int32_t offerId) const {
    std::vector<int32_t> ids;
    for (auto& setting : _options)
        if (setting.Option.OfferId == offerId) ids.push_back(setting.Option.OptionId);
    // GetNextValidOptionForOffer and OptionFor rely on this order when they take the front as the
    // smallest size and the back as the largest.
    std::ranges::sort(ids);
    return ids;
}

void BaseOfferDataProvider::ReportMissingOptions() const {
    auto kind = EnumUtils<OfferType>::GetDisplayName(Type());
    auto* table = Type() == OfferType::Personal ? StoreConfigurationParser::PersonalOffersOptionsSectionHeader
                                                : StoreConfigurationParser::PapOptionsSectionHeader;
    // This only logs. The offer stays in the list, and Renew returns nullptr for it because
    // OptionFor finds no size.
    for (int32_t id : GetActiveOfferIds())
        if (OptionsOf(id).empty())
            LogError(
                Format("%s config with id %d not found in %s, so the offer never opens", kind.c_str(), int(id), table),
                LogTag);
}

// ---- the size that the player sees

bool BaseOfferDataProvider::IsForPlayer(const OfferConfig& offer) const {
    // A limit of 0 means no limit. The offer that this one depends on is looked up in the same
    // history, so it has to be of the same kind.
    if (offer.PurchaseLimit > 0 && GetPurchaseCountForOffer(offer.OfferId) >= offer.PurchaseLimit) return false;
    return !offer.DependencyOfferId || GetPurchaseCountForOffer(*offer.DependencyOfferId) > 0;
}

std::optional<int32_t> BaseOfferDataProvider::GetNextValidOptionForOffer(int32_t offerId, int32_t usedOptionId,
                                                                         bool isOnExpiry) const {
    auto* offer = GetOfferConfig(offerId);
    auto options = OptionsOf(offerId);
    if (!offer || options.empty()) return {};
    if (offer->IsStartedPack && !isOnExpiry) { // players can buy one size, once
        if (GetPurchaseCountForOffer(offerId) > 0) return {};
        return usedOptionId;
    }
    bool isSmaller = isOnExpiry && !offer->IsStartedPack; // the starter pack goes through all its sizes again and again
    // With sizes 1, 2 and 4, a purchase of 1 leads to 2. A purchase of 2 looks for 3, doesn't find
    // it and takes the last size, 4. When time runs out, 2 leads to 1, and 1 stays at 1 because
    // there is no 0. An expired starter pack goes up instead, and from 4 it returns to 1.
    int32_t next = usedOptionId + (isSmaller ? -1 : 1);
    if (std::ranges::count(options, next)) return next;
    return isOnExpiry ? options.front() : options.back();
}

static bool HasEnded(const OfferSaveData& record) {
    // An end of 0 means that the record never ends.
    return record.EndTimestamp > 0 && TimeUtils::GetCurrentUtcTimestampMillis() >= record.EndTimestamp;
}

// A running size stays until its time ends. A new offer starts with the smallest size that the player hasn't bought.
std::optional<int32_t> BaseOfferDataProvider::OptionFor(const OfferConfig& offer, const OfferSaveData* record) const {
    // A record whose size is no longer in the configuration is passed over, and the offer starts
    // as if it were new.
    if (record && GetOfferOptionSetting({record->OfferId, record->OptionId})) {
        if (!record->Purchased && !HasEnded(*record)) return record->OptionId;
        // A bought size counts as a purchase even if its time has also ended, so the player moves
        // up and not down. The starter pack is the exception: once its time has ended it goes to
        // its next size, bought or not.
        bool isOnExpiry = HasEnded(*record) && (!record->Purchased || offer.IsStartedPack);
        return GetNextValidOptionForOffer(offer.OfferId, record->OptionId, isOnExpiry);
    }
    auto options = OptionsOf(offer.OfferId);
    auto bought = GetPurchasedOptions(offer.OfferId);
    auto isNew = [&](int32_t option) { return !std::ranges::count(bought, option); };
    auto next = std::ranges::find_if(options, isNew);
    if (options.empty()) return {};
    // If every size has been bought, the offer starts again with the smallest.
    return next == options.end() ? options.front() : *next;
}

OfferSaveData* BaseOfferDataProvider::Renew(int32_t offerId) {
    auto* offer = _saved ? GetOfferConfig(offerId) : nullptr;
    if (!offer || !offer->IsActive || !IsForPlayer(*offer)) return nullptr;
    auto* record = Find(offerId);
    auto option = OptionFor(*offer, record);
    if (!option) return nullptr;
    // The size alone isn't enough: when the smallest size expires, OptionFor returns the same size
    // again, and it still needs a new period.
    bool isRunning = record && record->OptionId == *option && !record->Purchased && !HasEnded(*record);
    // A running record without an end passes this test only if the offer has no expiry. Otherwise
    // it gets an end below and keeps its counters.
    if (isRunning && (record->EndTimestamp > 0 || offer->ExpirationCycleDays < 1)) return record;
    auto& renewed = record ? *record : Add(offerId, *option);
    if (!isRunning) {
        auto lastTrigger = renewed.LastTriggerTimestamp; // "once a day" applies to the offer, not to each size
        // Everything else goes back to its default, including the count, the end and the purchase
        // mark.
        renewed = {.OfferId = offerId, .OptionId = *option, .LastTriggerTimestamp = lastTrigger};
        // The assignment above reaches only the OfferSaveData part of a PapSaveData, so its drawn
        // rewards have to be cleared separately. The record must exist by now, because the
        // override uses the result of Find without a test.
        ForgetRewards(offerId);
    }
    if (offer->ExpirationCycleDays > 0)
        renewed.EndTimestamp = TimeUtils::AddDaysToCurrentUtcTimestamp(offer->ExpirationCycleDays);
    _playerProgress->SaveProgress(SavePriority::Low,
                                  Type() == OfferType::Personal ? "Personal Offer Generated" : "Pap Offer Generated");
    return &renewed;
}

std::vector<OfferOption> BaseOfferDataProvider::GetActiveTriggeredOffers() {
    std::vector<OfferOption> options;
    for (int32_t id : GetActiveOfferIds()) {
        auto* offer = GetOfferConfig(id);
        auto* record = _saved ? Find(id) : nullptr;
        if (!record || record->Purchased || IsExpired(*record) || !offer->IsLobbyEnabled || !IsForPlayer(*offer))
            continue;
        // Both values are needed. The count starts again with each size but also goes up at
        // triggers that don't open the offer, while the timestamp is set at a showing but carries
        // over from one size to the next.
        bool wasSeen = record->LastTriggerCount > 0 && record->LastTriggerTimestamp > 0;
        OfferOption option{id, record->OptionId};
        if (wasSeen && GetOfferOptionSetting(option)) options.push_back(option);
    }
    return options;
}

// ---- purchases

std::vector<NoAdsPurchasedHistoryItem> BaseOfferDataProvider::GetActiveNoAdsPurchases() const {
    std::vector<NoAdsPurchasedHistoryItem> running;
    for (auto& option : _options) {
        int32_t hours = option.Rewards.NoAdsHours.value_or(0);
        auto* bought =
            hours > 0 ? _saved->StorePurchaseHistory.GetLastPurchasedProduct(option.Product.ProductId) : nullptr;
        // Only the latest purchase of each product counts, so two purchases of the same product
        // don't add up. With 24 hours bought 20 hours ago, 4 hours are left.
        if (!bought) continue;
        NoAdsPurchasedHistoryItem period{*bought, TimeUtils::AddSecondsToUtcTimestamp(
                                                      bought->PurchaseTimestamp, hours * TimeUtils::SecondsInAnHour)};
        if (period.TimeLeftSeconds() > 0) running.push_back(period);
    }
    return running;
}

std::optional<std::vector<ItemRewardData>> BaseOfferDataProvider::GetRewardsOf(const std::string& productId) {
    auto* option = GetOfferOptionForProduct(productId);
    // An empty result means that the product is no offer of this kind, which differs from an offer
    // with an empty list.
    if (!option) return {};
    return GetRewardsListFrom(*option);
}

// ---- personal offers

void PersonalOfferDataProvider::TakeConfiguration(const StoreConfiguration& config) {
    Take(config.PersonalOffersConfiguration.PersonalOffersSettings,
         config.PersonalOffersConfiguration.PersonalOfferOptions);
}

std::vector<ItemRewardData> PersonalOfferDataProvider::GetRewardsListFrom(const OfferOptionSetting& option,
                                                                          ItemCollectionType missing) {
    // Works on a copy, so the configured option keeps its own collections. Only the collection
    // changes; each thing keeps its rank and amount.
    auto rewards = option.Rewards;
    if (missing != ItemCollectionType::None)
        for (auto& thing : rewards.CollectionRanks) thing.CollectionType = missing;
    return _rewards->GenerateRewardsListFor(rewards);
}

// ---- pick a pack

void PapOfferDataProvider::TakeConfiguration(const StoreConfiguration& config) {
    Take(config.PapConfigurations.PapSettings, config.PapConfigurations.PapOptions);
}

// Players aren't offered things of collections that they don't know, unless there are no others.
ItemRewards PapOfferDataProvider::OnlyKnown(ItemRewards rewards) const {
    // The list is moved out first, because the loop puts entries back into rewards.TypeRanks while
    // it runs.
    for (auto& thing : std::exchange(rewards.TypeRanks, {})) {
        auto known =
            _items->GetCollectionsOfGroupTypeAndDepartment(thing.ItemCollectionGroupType, ItemDepartmentType::All);
        // A collection stays only if the player has discovered something in it and it has an item
        // of the wanted rank.
        std::erase_if(known, [&](auto collection) {
            return !_items->GetDiscoveredItemForCollection(collection) ||
                   !_items->GetItemOfRankAndCollection(thing.Rank, collection);
        });
        if (known.empty()) rewards.TypeRanks.push_back(thing);
        else rewards.CollectionRanks.push_back({EnumerableExtensions::RandomItem(known), thing.Rank, thing.Amount});
    }
    return rewards;
}

std::vector<ItemRewardData> PapOfferDataProvider::GetRewardsListFrom(const OfferOptionSetting& option,
                                                                     ItemCollectionType) {
    // Rewards are stored only for the size in the current record. For another size they are drawn
    // anew at each call, and since OnlyKnown picks at random, they can differ.
    auto* record = Find(option.Option.OfferId);
    bool isShown = record && record->OptionId == option.Option.OptionId;
    // The stored list goes through the no-ads check at each call and the result is stored again,
    // so the things stay but follow the player's current state without ads.
    if (isShown && !record->Rewards.empty())
        return record->Rewards = _noAds->InvalidateRewardsWithNoAdsState(record->Rewards);
    LogInfo(Format("Generating rewards list for Pap offer: %d, option: %d", int(option.Option.OfferId),
                   int(option.Option.OptionId)),
            LogTag);
    auto rewards = _rewards->GenerateRewardsListFor(OnlyKnown(option.Rewards));
    if (isShown) record->Rewards = rewards;
    return rewards;
}

// For a late payment if the player's choice was lost with the saved game.
std::optional<std::vector<ItemRewardData>> PapOfferDataProvider::GetRewardsOf(const std::string& productId) {
    auto rewards = BaseOfferDataProvider::GetRewardsOf(productId);
    // Keeps the first three things, as many as a player may pick. A shorter list stays as it is.
    if (rewards && rewards->size() > NeededSelectedItemsCount) rewards->resize(NeededSelectedItemsCount);
    return rewards;
}
