#include "Domains/Store/NoAdsDataProvider.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static constexpr const char* NoAdsTimerId = "no_ads_timer_id";

void NoAdsDataProvider::LoadSavedData(StoreSaveData& record) {
    _record = &record;
    ScheduleEnd();
}

// ---- time without ads

void NoAdsDataProvider::ScheduleEnd() {
    _timers->CancelTimer(NoAdsTimerId);
    double left = TimeUtils::GetSecondsBetweenTimestampAndUtcNow(GetNoAdsOfferExpiryTimestamp());
    if (left > 0)
        Listen(_timers->CreateDateTimer(NoAdsTimerId, float(left))->OnComplete, &NoAdsDataProvider::TellState);
}

void NoAdsDataProvider::LogNoAdsProductPurchased(const StorePurchasedProduct& product, double hours) {
    History().LogNoAdsProductPurchased(product, hours);
    ScheduleEnd();
    TellState();
}

// A gift has no payment, so a number and the time tell two gifts apart.
void NoAdsDataProvider::SetNoAdsPurchased(double hours) {
    static int64_t gifts = 0;
    auto now = TimeUtils::GetCurrentUtcTimestampMillis();
    LogNoAdsProductPurchased({.ProductId = "gift", .TransactionId = std::to_string(++gifts), .PurchaseTimestamp = now},
                             hours);
}

// ---- replacements for players who see no ads anyway

std::vector<ItemRewardData>
NoAdsDataProvider::InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const {
    auto isNoAds = [](auto& reward) { return reward.ItemId == SpecialItemIds::NoAdsItemID; };
    auto noAds = std::ranges::find_if(rewards, isNoAds);
    if (noAds == rewards.end() || !_record || (_ads->SeesAds() && !IsNoAdsForeverActive())) return rewards;
    auto others = rewards;
    std::erase_if(others, isNoAds);
    auto substitute = Substitute(noAds->Amount, others);
    if (!substitute) return rewards;
    others.push_back(*substitute);
    return others;
}

const NoAdsSubstituteSetting* NoAdsDataProvider::GetNoAdsSubstitute(int32_t hours) const {
    const NoAdsSubstituteSetting *fitting = nullptr, *largest = nullptr;
    for (auto& setting : _store->Config().NoAdsSubstituteSettings) {
        if (!largest || setting.NoAdsHours > largest->NoAdsHours) largest = &setting;
        if (setting.NoAdsHours >= hours && (!fitting || setting.NoAdsHours < fitting->NoAdsHours)) fitting = &setting;
    }
    return fitting ? fitting : largest;
}

std::optional<ItemRewardData> NoAdsDataProvider::Substitute(int32_t hours,
                                                            const std::vector<ItemRewardData>& others) const {
    auto* setting = GetNoAdsSubstitute(hours);
    if (!setting) return {};
    auto fits = [&](const ItemConfig* item) {
        bool isKnown = item->ItemDepartmentType == ItemDepartmentType::Currency || _items->CheckIfDiscovered(item);
        return isKnown && !std::ranges::count(others, item->ID, &ItemRewardData::ItemId);
    };
    ItemConfigs fitting;
    for (int32_t rank : {setting->Rank, setting->Rank + 1, setting->Rank - 1})
        if (fitting.empty()) std::ranges::copy_if(ItemsOf(setting->ItemType, rank), std::back_inserter(fitting), fits);
    if (fitting.empty()) fitting = ItemsOf(setting->ItemType, setting->Rank); // better than hours for nobody
    if (fitting.empty()) return {};
    return ItemRewardData{EnumerableExtensions::RandomItem(fitting)->ID, setting->Amount};
}

ItemConfigs NoAdsDataProvider::ItemsOf(ItemCollectionGroupType group, int32_t rank) const {
    ItemConfigs items;
    for (auto collection : _items->GetCollectionsOfGroupTypeAndDepartment(group, ItemDepartmentType::All))
        if (auto* item = _items->GetItemOfRankAndCollection(rank, collection)) items.push_back(item);
    return items;
}

// ---- today's ads

static int32_t CountOfToday(int32_t count, int64_t lastShown) { return TimeUtils::IsToday(lastShown) ? count : 0; }
DateTime NoAdsDataProvider::LastInterstitialShownDateTime() const {
    return TimeUtils::GetUtcDateForTimestamp(Ads().LastInterstitialShownTimestamp);
}
int32_t NoAdsDataProvider::CurrentDailyInterstitialAdCount() const {
    return CountOfToday(Ads().DailyInterstitialAdShownCount, Ads().LastInterstitialShownTimestamp);
}
void NoAdsDataProvider::SetCurrentDailyInterstitialAdCount(int32_t count) {
    Ads().DailyInterstitialAdShownCount = count;
    Ads().LastInterstitialShownTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
}
DateTime NoAdsDataProvider::LastCappedNoAdsOfferDateTime() const {
    return TimeUtils::GetUtcDateForTimestamp(Ads().LastCappedNoAdsOfferTimestamp);
}
int32_t NoAdsDataProvider::CurrentDailyNoAdsCappedCount() const {
    return CountOfToday(Ads().DailyNoAdsCappedCount, Ads().LastCappedNoAdsOfferTimestamp);
}
void NoAdsDataProvider::SetCurrentDailyNoAdsCappedCount(int32_t count) {
    Ads().DailyNoAdsCappedCount = count;
    Ads().LastCappedNoAdsOfferTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
}

bool NoAdsDataProvider::CanDisplayRvPlacementByName(const std::string& placementName) {
    TryResetRvCapsHistory();
    auto* shown = Ads().GetRvSaveData(placementName);
    auto* cap = _configuration->MediationConfiguration().GetRvCapSetting(placementName);
    return !shown || !cap || shown->RvShownTodayCount < cap->DailyCap;
}

void NoAdsDataProvider::MarkRvPlacementShown(const std::string& placementName) {
    if (placementName.empty()) return;
    TryResetRvCapsHistory();
    auto& shown = Ads().AddRvSaveData(placementName);
    ++shown.RvShownTodayCount;
    shown.LastShownTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
}

// The counts start again at each noon, even if the game isn't running then.
void NoAdsDataProvider::TryResetRvCapsHistory() {
    int64_t lastNoon = TimeUtils::AddDaysToUtcTimestamp(TimeUtils::GetNextUtc12AtNoonTimestamp(), -1);
    std::erase_if(Ads().RvCapSaveData, [=](auto& shown) { return shown.LastShownTimestamp < lastNoon; });
}

void NoAdsDataProvider::ClearMediationHistory() {
    Ads() = {};
    _record->StorePurchaseHistory.ClearHistory("no.ads");
    History().ClearHistory();
    ScheduleEnd();
    TellState();
}
