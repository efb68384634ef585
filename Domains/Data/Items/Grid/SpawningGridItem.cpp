/*
 * Draws a queue of item ids in advance and hands them out one by one. SetupSpawningSequencer turns
 * percent weights into exact amounts and passes them to the sequencer. PopRandomItemToSpawn takes
 * what PeekItemToSpawn shows, so a subclass that overrides the peek must keep TakeItem in step
 * with it. HandleFirstSpawn and MarkAsEmpty move the status on from ReadyForFirstInput to Charging
 * and OutOfItems. A save holds amounts for each id, not the order of the queue.
 */
#include "Domains/Data/Items/Grid/SpawningGridItem.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "SpawningGridItem";

const SpawningItemConfig& SpawningGridItem::ConfigData() const {
    return static_cast<const SpawningItemConfig&>(BaseGridItem::ConfigData());
}
int32_t SpawningGridItem::CalculateMaxOutput() const { return ConfigData().ItemOutput; }

// Can't be part of the constructor: the overrides of subclasses don't run there yet.
void SpawningGridItem::Initialize() {
    _maxOutput = CalculateMaxOutput();
    SetupSpawningSequencer(_maxOutput);
    SetAvailable(true);
}

void SpawningGridItem::SetAvailable(bool available) {
    _available = available;
    OnAvailableChanged(available);
}

// ---- what it will give

// The weights are in percent. While a lesson needs one collection, the case gives nothing else.
std::vector<WeightedNumber> SpawningGridItem::CalculateItemsForSpawn() {
    std::vector<WeightedNumber> all, kept;
    auto mainCollection = _caseSettings->GetMainCollectionOfCase(Id());
    for (auto& output : ConfigData().CaseSpawnData) {
        all.push_back({output.ID, output.Weight});
        if (ItemsDataProvider->GetItem(output.ID)->ItemCollectionType == mainCollection) kept.push_back(all.back());
    }
    _isInLockedProgression = !kept.empty();
    // Shares out the weight of the dropped outputs: if 2 of 4 outputs with 25 each are kept, both
    // get 25 * 4 / 2 = 50. If the new weights don't add up to 100, FitAmounts corrects the
    // amounts.
    for (auto& output : kept) output.Weight = output.Weight * int32_t(all.size()) / int32_t(kept.size());
    return kept.empty() ? all : kept;
}

// Turns the weights into numbers of items, rounded down. Chance decides about the remaining ones. No item is left out
// while there are two of another.
static void FitAmounts(std::vector<WeightedNumber>& items, int32_t count) {
    int32_t sum = 0;
    // From here on Weight is an amount, no longer a percentage. Weights of 50, 30 and 20 with a
    // count of 7 become 3, 2 and 1, so one item is still to be drawn.
    for (auto& item : items) sum += item.Weight = int32_t(int64_t(count) * std::max(item.Weight, 0) / 100);
    for (; sum < count; ++sum) ++items[size_t(RandomUtils::Next(int(items.size())))].Weight;
    // Runs if the weights add up to more than 100. Three weights of 100 with a count of 2 start as
    // 2, 2, 2, shrink to 1, 1, 1, and only then does one output drop to 0.
    for (; sum > count; --sum) {
        std::vector<WeightedNumber*> plenty;
        int32_t most = std::ranges::max(items, {}, &WeightedNumber::Weight).Weight, stays = most > 1 ? 1 : 0;
        for (auto& item : items)
            if (item.Weight > stays) plenty.push_back(&item);
        --EnumerableExtensions::RandomItem(plenty)->Weight;
    }
}

void SpawningGridItem::SetupSpawningSequencer(int32_t count) {
    static constexpr int32_t MaxStreakAllowed = 8, MinStreakAllowed = 5;
    // Cleared first, so that each early return leaves an empty queue and not the old one.
    _itemsToSpawn.Clear();
    // Comes before the check of the count, because it also updates _isInLockedProgression.
    // FitAmounts needs at least one output.
    auto items = CalculateItemsForSpawn();
    if (count <= 0) return;
    if (items.empty()) return LogError(Format("Item %d gives nothing: it has no outputs", int(Id())), LogTag);
    FitAmounts(items, count);
    // The streak limit is 7 for one output, 6 for two and 5 for three or more.
    _itemsToSpawn = {count, items, std::max(MaxStreakAllowed - int32_t(items.size()), MinStreakAllowed)};
}

void SpawningGridItem::OverrideItemsToSpawn(const std::vector<int32_t>& items) {
    // With this status HandleFirstSpawn returns at once, so these items don't start the charge of
    // a case.
    _status = ItemCaseChargingStatus::Charging;
    _itemsToSpawn = {items, false};
}

// ---- giving

std::optional<int32_t> SpawningGridItem::PeekItemToSpawn() {
    if (_itemsToSpawn.IsEmpty()) return {};
    return _itemsToSpawn.Numbers().front();
}

std::optional<int32_t> SpawningGridItem::PopRandomItemToSpawn() {
    auto id = PeekItemToSpawn();
    if (!id) return {};
    // The item leaves the queue before the event, so listeners see the new count. Taking the last
    // one doesn't change the status; MarkAsEmpty does that.
    TakeItem();
    OnSpawnedItem(*id);
    return id;
}

void SpawningGridItem::HandleFirstSpawn() {
    if (_status != ItemCaseChargingStatus::ReadyForFirstInput) return;
    FirstTimeSpawned = true;
    _status = ItemCaseChargingStatus::Charging;
}

void SpawningGridItem::MarkAsEmpty() {
    // Fires OnAvailableChanged before the status changes, so listeners still read the old status.
    SetAvailable(false);
    _itemsToSpawn.Clear();
    _status = ItemCaseChargingStatus::OutOfItems;
}

// ---- saving and loading

std::vector<ItemIdAmount> SpawningGridItem::QueueAsAmounts() const {
    auto& queue = _itemsToSpawn.Numbers();
    std::vector<ItemIdAmount> amounts;
    for (auto [id, count] : EnumerableExtensions::MapToFrequencyDictionary(std::vector(queue.begin(), queue.end())))
        amounts.push_back({id, count});
    return amounts;
}

void SpawningGridItem::LoadQueue(const std::vector<ItemIdAmount>& amounts) {
    std::vector<int32_t> items;
    // Skips ids that the catalogue doesn't have. A negative amount counts as 0, since it would
    // turn into a huge size_t.
    for (auto& item : amounts)
        if (ItemsDataProvider->GetItem(item.ItemId))
            items.insert(items.end(), size_t(std::max(item.Amount, 0)), item.ItemId);
    _itemsToSpawn = {items, true};
}

GridItemSaveData SpawningGridItem::GetItemSaveData() const {
    auto saved = BaseGridItem::GetItemSaveData();
    saved.AvailableItemsToSpawn = QueueAsAmounts();
    saved.ItemCaseChargingStatus = _status;
    saved.FirstItemSpawned = FirstTimeSpawned;
    saved.IsInLockedProgression = _isInLockedProgression;
    return saved;
}

void SpawningGridItem::Load(const GridItemSaveData& saved) {
    _status = saved.ItemCaseChargingStatus;
    // Not part of the save, so it follows the current config.
    _maxOutput = CalculateMaxOutput();
    // An empty pack must load even an empty list, to replace the items that Initialize drew.
    bool isOver = _status == ItemCaseChargingStatus::OutOfItems;
    // If the save has no items although the case isn't empty, it keeps the ones it was created with.
    if (isOver || !saved.AvailableItemsToSpawn.empty()) LoadQueue(saved.AvailableItemsToSpawn);
    FirstTimeSpawned = saved.FirstItemSpawned;
    SetAvailable(!isOver);
}
