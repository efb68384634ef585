#include "Domains/Store/ItemsStore.h"
#include "Domains/Data/Common/WeightedItem.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Tasks/TaskRequirementProgressState.h"

static constexpr const char* LogTag = "ItemsStore";
// The deals for a video. On some days, one of them replaces another deal.
static constexpr int32_t RvOfferId = 1;

// ---- the things on the shelf

std::vector<ItemDeal> ItemsStore::Deals() {
    auto& slots = Saved().Stores;
    if (slots.empty() || IsOver() || std::ranges::count(slots, 0, &DailyItemsSaveData::ItemID)) Refill();
    else LogInfo("showing existing offers for store " + NameAndEnd(), LogTag);
    std::vector<ItemDeal> deals;
    for (size_t i = 0; i < slots.size() && i < MaxItemsCount(); ++i)
        if (auto deal = Resolve(i)) deals.push_back(*deal);
    return deals;
}

// None if the sheets have changed since, or if the deal's purchase type is unknown.
std::optional<ItemDeal> ItemsStore::Resolve(size_t slot) const {
    auto& saved = Saved().Stores[slot];
    auto* item = _items->GetItem(saved.ItemID);
    for (auto& setting : Config().DealSettings)
        if (item && setting.OfferId == saved.OfferID && setting.OptionId == saved.OptionID &&
            setting.HasKnownPurchaseType())
            return ItemDeal{setting, item, slot, saved.TimesBought};
    return {};
}

// ---- new things

// On some days, a video pays for one of the things. Players who don't come on such a day find it on their next visit.
int32_t ItemsStore::SlotForVideo() const {
    auto& rows = Config().RvProbabilities;
    if (!_ads->HasVideos() || rows.empty()) return 0;
    auto target = _store->TargetUTC12Time();
    auto& next = Saved().ShowDate;
    if (next < target) {
        bool wasShown = std::ranges::count(Saved().Stores, RvOfferId, &DailyItemsSaveData::OfferID) > 0;
        double pause = wasShown ? double(rows.front().Days) : 0;
        next = DateTime::FromUnixMs(TimeUtils::AddDaysToUtcTimestamp(target.UnixMs(), pause));
    }
    if (next != target) return 0;
    std::vector<WeightedItem<int32_t>> slots;
    for (auto& row : rows) slots.push_back({int32_t(row.Days), row.Weight});
    return GetRandomWeightedItem(slots);
}

ItemConfigs ItemsStore::ItemsFor(const StoreDealSettings& setting) const {
    ItemConfigs fitting;
    for (auto collection : _items->GetCollectionsOfGroupTypeAndDepartment(setting.ItemType, ItemDepartmentType::All))
        if (auto* item = _items->GetItemOfRankAndCollection(setting.ItemRank, collection)) fitting.push_back(item);
    return fitting;
}

// Leaves out options whose things are all taken.
std::vector<ItemsStore::Option> ItemsStore::OptionsWithout(const Slots& taken,
                                                           const std::vector<const StoreDealSettings*>& all) const {
    std::vector<Option> options;
    for (auto* setting : all) {
        auto items = ItemsFor(*setting);
        std::erase_if(items,
                      [&](auto* item) { return std::ranges::count(taken, item->ID, &DailyItemsSaveData::ItemID); });
        if (!items.empty()) options.push_back({setting, std::move(items)});
    }
    return options;
}

void ItemsStore::Refill(Slots unwanted) {
    auto& saved = Saved();
    _isFirst = saved.Stores.empty() && saved.ShowDate == DateTime();
    auto groups = Config().DealSettingsByOfferId();
    auto forVideos = std::ranges::find(groups, RvOfferId, &DealsConfigurationData::Slot::OfferId);
    int32_t videoSlot = forVideos == groups.end() ? 0 : SlotForVideo();
    Slots drawn;
    for (auto& group : groups) {
        if (group.OfferId == RvOfferId || drawn.size() == MaxItemsCount()) continue;
        auto& settings = group.OfferId == videoSlot ? forVideos->Options : group.Options;
        auto options = OptionsWithout(unwanted, settings);
        if (options.empty()) options = OptionsWithout(drawn, settings);
        if (options.empty()) continue;
        auto& [setting, items] = EnumerableExtensions::RandomItem(options);
        drawn.push_back({setting->OfferId, setting->OptionId, setting->HasDailyCap(), 0, Choose(items)->ID});
        unwanted.push_back(drawn.back());
    }
    saved.Stores = std::move(drawn);
    Renew();
    LogInfo("generating offers for store " + NameAndEnd(), LogTag);
    _playerProgress->SaveProgress(SavePriority::Low, "Setup offers for store");
}

// The first things that a player sees on a shelf are the prettiest.
const ItemConfig* ItemsStore::Choose(ItemConfigs offered) {
    ItemConfigs pretty;
    for (auto* item : offered)
        if (item->ItemDepartmentType == ItemDepartmentType::Outfit ||
            item->ItemDepartmentType == ItemDepartmentType::Footwear)
            pretty.push_back(item);
    if (_isFirst && !pretty.empty()) offered = pretty;
    return EnumerableExtensions::RandomItem(offered);
}

ItemConfigs SampleStore::ItemsFor(const StoreDealSettings& setting) const {
    auto offered = ItemsStore::ItemsFor(setting);
    std::set<ItemDepartmentType> departments;
    for (auto& task : _tasks->GetCurrentEpisodeTasksProgressStates())
        for (int32_t id : task.NeededItemIds)
            if (auto* item = _items->GetItem(id)) departments.insert(item->ItemDepartmentType);
    if (!departments.empty())
        std::erase_if(offered, [&](auto* item) { return !departments.contains(item->ItemDepartmentType); });
    return offered;
}

const ItemConfig* SampleStore::Choose(ItemConfigs offered) {
    auto* needed = NeededAmong(offered);
    return needed ? needed : ItemsStore::Choose(offered);
}

// A thing that an open task needs, or else one of the same department. Tasks that lack the most things come first.
const ItemConfig* SampleStore::NeededAmong(const ItemConfigs& offered) const {
    auto states = _tasks->GetCurrentEpisodeTasksProgressStates();
    std::vector<const TaskRequirementProgressState*> tasks;
    for (auto& state : states)
        if (!state.IsCompleted && state.TaskReadyStatus != ItemTaskReadyStatus::Ready) tasks.push_back(&state);
    std::ranges::sort(tasks, {}, [](auto* task) {
        return std::tuple(task->TaskReadyStatus, -int(task->NeededItemIds.size()), task);
    });
    const ItemConfig* near = nullptr;
    for (auto* task : tasks)
        for (int32_t id : task->NeededItemIds) {
            auto* needed = _items->GetItem(id);
            if (!needed) continue;
            if (std::ranges::count(offered, needed)) return needed;
            if (!std::ranges::count(offered, needed->ItemCollectionType, &ItemConfig::ItemCollectionType)) continue;
            for (auto* item : offered)
                if (item->ItemDepartmentType == needed->ItemDepartmentType) near = item;
        }
    return near;
}

// ---- selling

bool ItemsStore::TryBuy(const ItemDeal& deal, Vec2 from) {
    auto current = deal.Slot < Saved().Stores.size() ? Resolve(deal.Slot) : std::nullopt;
    if (!current || current->Item != deal.Item || current->IsSoldOut()) return true; // the shelf has just changed
    auto& setting = deal.Setting;
    auto name = setting.OfferName + "_" + std::to_string(setting.OptionId);
    if (setting.PurchaseType == "COINS" &&
        !_cashier->TryPay(CurrencyType::Coins, setting.CoinCost.value_or(0), name, Source()))
        return false;
    if (setting.PurchaseType == "GEMS" &&
        !_cashier->TryPay(CurrencyType::Gems, setting.GemCost.value_or(0), name, Source()))
        return false;
    if (setting.PurchaseType == "FREE") {
        _cashier->ReportSale(setting.OfferName, "free", 0);
        _saver->ChangeUnplayed([&] { Give(deal, from); });
    } else Give(deal, from);
    return true;
}

void ItemsStore::Give(const ItemDeal& deal, Vec2 from) {
    auto& shelf = Saved().Stores;
    if (deal.Slot < shelf.size() && shelf[deal.Slot].ItemID == deal.Item->ID) ++shelf[deal.Slot].TimesBought;
    StoreObserver::FireEvent<StoreEvent::StoreCapsReset>();
    _rewards->CollectReward(ItemRewardData{deal.Item->ID, 1}, from, Source());
}
