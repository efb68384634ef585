#include "Domains/Items/ItemsDataProvider.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "ItemsDataProvider";

// ---- the catalogue

void ItemsDataProvider::Init(ItemCollectionsConfiguration configuration) {
    _configuration = std::move(configuration);
    _items.clear();
    _itemsById.clear();
    _collections.clear();
    _collectionsOfGroup.clear();
    for (auto* item : _configuration.ItemConfigs()) Add(*item);
    for (auto& item : _configuration.CaseItemConfigurations) DropUnknownOutputs(item), LimitOutput(item);
    for (auto& item : _configuration.GiftPackItemConfigurations) DropUnknownOutputs(item), LimitOutput(item);
    for (auto& item : _configuration.GoodyBagsItemConfigurations) LimitOutput(item);
    _sources = _configuration.ItemSources();
}

void ItemsDataProvider::DropUnknownOutputs(SpawningItemConfig& generator) const {
    std::erase_if(generator.CaseSpawnData, [&](auto& output) {
        if (GetItem(output.ID)) return false;
        LogError(Format("Item %d cannot give the unknown item %d", int(generator.ID), int(output.ID)), LogTag);
        return true;
    });
}

void ItemsDataProvider::LimitOutput(SpawningItemConfig& generator) {
    static constexpr int32_t Most = SpawningItemConfig::MaxItemOutput;
    if (generator.ItemOutput <= Most) return;
    LogError(
        Format("Item %d cannot give %d items, it gives %d", int(generator.ID), int(generator.ItemOutput), int(Most)),
        LogTag);
    generator.ItemOutput = Most;
}

void ItemsDataProvider::Add(const ItemConfig& item) {
    _items.push_back(&item);
    _itemsById[item.ID] = &item;
    auto [entry, isNew] = _collections.try_emplace(item.ItemCollectionType);
    auto& collection = entry->second;
    if (isNew) collection.Department = item.ItemDepartmentType;
    collection.Items.push_back(&item);
    collection.MaxRank = std::max(collection.MaxRank, item.Rank);
    _collectionsOfGroup[item.ItemType].insert(item.ItemCollectionType);
}

void ItemsDataProvider::AddItemCollectionSource(ItemCollectionType collection, int32_t generatorId) {
    _sources[collection].insert(generatorId);
}

const ItemsDataProvider::Collection* ItemsDataProvider::Find(ItemCollectionType collection) const {
    auto found = _collections.find(collection);
    return found == _collections.end() ? nullptr : &found->second;
}

const ItemConfig* ItemsDataProvider::GetItem(int32_t id) const {
    auto found = _itemsById.find(id);
    return found == _itemsById.end() ? nullptr : found->second;
}

const ItemConfig* ItemsDataProvider::GetItemOfRankAndCollection(int32_t rank, ItemCollectionType collection) const {
    if (auto* found = Find(collection))
        for (auto* item : found->Items)
            if (item->Rank == rank) return item;
    return nullptr;
}

ItemConfigs ItemsDataProvider::GetItemsOfCollection(ItemCollectionType collection) const {
    auto* found = Find(collection);
    return found ? found->Items : ItemConfigs{};
}

ItemConfigs ItemsDataProvider::GetItemsOfDepartment(ItemDepartmentType department) const {
    ItemConfigs items;
    for (auto* item : _items)
        if (item->ItemDepartmentType == department && !item->IsBoxItem()) items.push_back(item);
    return items;
}

std::optional<ItemConfigAmount> ItemsDataProvider::GetConfigAmountFor(const ItemIdAmount& item) const {
    auto* config = GetItem(item.ItemId);
    if (!config) return {};
    return ItemConfigAmount{config, item.Amount};
}

std::string ItemsDataProvider::GetItemIdString(int32_t id) const {
    switch (id) {
    case SpecialItemIds::CoinsItemID: return "coin";
    case SpecialItemIds::GemsItemID: return "gems";
    case SpecialItemIds::EnergyItemID: return "energy";
    case SpecialItemIds::BoxItemID: return "box";
    default: return std::to_string(id);
    }
}

// ---- merging and selling

int32_t ItemsDataProvider::GetMaxRank(ItemCollectionType collection) const {
    auto* found = Find(collection);
    return found ? found->MaxRank : 0;
}

bool ItemsDataProvider::IsAtMaxRank(const ItemConfig* item) const {
    return item && item->Rank == GetMaxRank(item->ItemCollectionType);
}

const ItemConfig* ItemsDataProvider::TryMerge(const ItemConfig* source, const ItemConfig* target) const {
    if (!source || !target) return nullptr;
    if (source->ItemCollectionType != target->ItemCollectionType || source->Rank != target->Rank) return nullptr;
    return GetItemOfRankAndCollection(source->Rank + 1, source->ItemCollectionType);
}

ItemConfigs ItemsDataProvider::AutoMergeItems(ItemConfigs items) const {
    for (bool merged = true; merged;) {
        merged = false;
        ItemConfigs result;
        for (auto [item, count] : EnumerableExtensions::MapToFrequencyDictionary(items)) {
            // Two give one of the next rank, and two of those again: each rank keeps at most one.
            std::vector<const ItemConfig*> left;
            for (auto* next = TryMerge(item, item); next && count > 1; next = TryMerge(item, item)) {
                if (count % 2) left.push_back(item);
                item = next;
                count /= 2;
                merged = true;
            }
            result.insert(result.end(), size_t(count), item);
            result.insert(result.end(), left.rbegin(), left.rend());
        }
        items = std::move(result);
    }
    return items;
}

bool ItemsDataProvider::IsACaseAtWhenInHigherRank(const ItemConfig* item) const {
    for (; item; item = GetItemOfRankAndCollection(item->Rank + 1, item->ItemCollectionType)) {
        if (dynamic_cast<const CaseItemConfig*>(item)) return true;
        if (typeid(*item) != typeid(ItemConfig)) return false; // a booster, a pack, a bag
    }
    return false;
}

int32_t ItemsDataProvider::GetValueForItem(int32_t id) const {
    auto* item = GetItem(id);
    return item && !IsACaseAtWhenInHigherRank(item) ? item->SaleValue : 0;
}

ItemUnmergeStatus ItemsDataProvider::CanUnmerge(const ItemConfig* item) const {
    if (!item || item->ItemDepartmentType == ItemDepartmentType::Currency || item->Rank <= 1 || !item->UnmergeGemsCost)
        return ItemUnmergeStatus::WrongFormat;
    return _currencyDataProvider->CanUseCurrency(CurrencyType::Gems, item->UnmergeGemsCost)
               ? ItemUnmergeStatus::Success
               : ItemUnmergeStatus::NoEnoughGems;
}

// ---- groups and departments

bool ItemsDataProvider::IsOfCollectionGroupType(ItemCollectionType collection,
                                                const std::vector<ItemCollectionGroupType>& groups) const {
    return std::ranges::any_of(groups, [&](auto group) {
        auto found = _collectionsOfGroup.find(group);
        return found != _collectionsOfGroup.end() && found->second.contains(collection);
    });
}

bool ItemsDataProvider::IsOfDepartmentType(int32_t id, ItemDepartmentType department) const {
    auto* item = GetItem(id);
    return item && item->ItemDepartmentType == department;
}

ItemDepartmentType ItemsDataProvider::GetDepartmentForCollection(ItemCollectionType collection) const {
    auto* found = Find(collection);
    return found ? found->Department : ItemDepartmentType::All;
}

std::vector<ItemCollectionType> ItemsDataProvider::GetCollectionsOfDepartmentType(ItemDepartmentType department) const {
    std::vector<ItemCollectionType> collections;
    for (auto* item : _items)
        if (item->ItemDepartmentType == department &&
            std::ranges::find(collections, item->ItemCollectionType) == collections.end())
            collections.push_back(item->ItemCollectionType);
    return collections;
}

std::set<ItemCollectionType>
ItemsDataProvider::GetCollectionsOfGroupTypeAndDepartment(ItemCollectionGroupType group,
                                                          ItemDepartmentType department) const {
    if (group == ItemCollectionGroupType::InvalidGroup) group = ItemCollectionGroupType::CaseItems;
    auto found = _collectionsOfGroup.find(group);
    if (found == _collectionsOfGroup.end()) return {};
    auto collections = found->second;
    std::erase_if(collections, [&](auto collection) {
        if (collection == ItemCollectionType::Box) return true;
        return department != ItemDepartmentType::All && GetDepartmentForCollection(collection) != department;
    });
    return collections;
}

// Of rows that say the same thing twice the last one holds.
template <class Settings, class Key, class Member>
static const typename Settings::value_type* FindLast(const Settings& settings, Key key, Member member) {
    for (size_t i = settings.size(); i-- > 0;)
        if (settings[i].*member == key) return &settings[i];
    return nullptr;
}

const ItemDepartmentSetting* ItemsDataProvider::GetDepartmentSetting(ItemDepartmentType department) const {
    return FindLast(_configuration.ItemDepartmentSettings, department, &ItemDepartmentSetting::DepartmentType);
}

const CollectionCompleteSetting* ItemsDataProvider::GetCollectionCompleteSetting(ItemCollectionType collection) const {
    return FindLast(_configuration.CollectionCompleteSettings, collection,
                    &CollectionCompleteSetting::ItemCollectionType);
}

std::set<int32_t> ItemsDataProvider::GetSourcesForCollectionsOfType(ItemCollectionType collection) const {
    auto found = _sources.find(collection);
    return found == _sources.end() ? std::set<int32_t>{} : found->second;
}

// ---- random items

// Some boosters are not given away before the player has learnt what they do.
bool ItemsDataProvider::MayBeGiven(ItemCollectionType collection) const {
    auto known = [this](const char* key) { return _flags && _flags->IsCompletedKey(key); };
    switch (collection) {
    case ItemCollectionType::TimeSkipBoosters: return known(PlayerCommonKeys::FirstCollectedTimerKey);
    case ItemCollectionType::UnlimitedEnergyBooster: return known(PlayerCommonKeys::FirstCollectedUnlimitedEnergyKey);
    case ItemCollectionType::CaseBoosters: return known(PlayerCommonKeys::CaseBoostedKey);
    default: return true;
    }
}

ItemConfigs ItemsDataProvider::RandomCandidates(ItemCollectionGroupType group, int32_t rank,
                                                ItemDepartmentType department) const {
    ItemConfigs candidates;
    for (auto collection : GetCollectionsOfGroupTypeAndDepartment(group, department))
        for (auto* item : Find(collection)->Items)
            if (item->Rank == rank && item->ItemType == group && MayBeGiven(collection)) candidates.push_back(item);
    if (!candidates.empty()) return candidates;
    auto anything =
        GetCollectionsOfGroupTypeAndDepartment(ItemCollectionGroupType::RegularItems, ItemDepartmentType::All);
    for (auto collection : anything)
        for (auto* item : Find(collection)->Items)
            if (item->Rank == rank) candidates.push_back(item);
    return candidates;
}

ItemConfigAmount ItemsDataProvider::GetRandomItemOfGroupDepartmentAndRank(ItemCollectionGroupType group, int32_t rank,
                                                                          ItemDepartmentType department) const {
    auto candidates = RandomCandidates(group, rank, department);
    if (candidates.empty()) throw std::invalid_argument("No items found for the given type and rank");
    return {EnumerableExtensions::RandomItem(candidates), 1};
}

// ---- what the player has seen and keeps

void ItemsDataProvider::LoadSavedData(BoardSaveData& record) {
    _record = &record;
    for (auto& stored : record.StorageItems) stored.StorageKey = ++_lastStorageKey;
    if (record.MaxStorageCapacity == 0 && _wardrobeConfiguration->MaxWardrobeSlots() > 0)
        record.SetStorageCapacity(_wardrobeConfiguration->MaxWardrobeSlots());
    if (ItemsInStorage() > MaxStorageCapacity()) // they stay until the player takes them out
        LogWarning(Format("%d items in %d places of the wardrobe", int(ItemsInStorage()), int(MaxStorageCapacity())),
                   LogTag);
}

const DiscoveredItemCollections*
ItemsDataProvider::GetDiscoveredItemForCollection(ItemCollectionType collection) const {
    auto found = _record->DiscoveredItems.find(collection);
    return found == _record->DiscoveredItems.end() ? nullptr : &found->second;
}

bool ItemsDataProvider::CheckIfDiscovered(const ItemConfig* item) const {
    auto* discovered = item ? GetDiscoveredItemForCollection(item->ItemCollectionType) : nullptr;
    return discovered && discovered->Ranks.contains(item->Rank);
}

void ItemsDataProvider::AddToDiscovered(const ItemConfig* item) {
    if (item) _record->DiscoveredItems[item->ItemCollectionType].Ranks.insert(item->Rank);
}

void ItemsDataProvider::UpdateCollectionAsCollected(ItemCollectionType collection) {
    _record->DiscoveredItems[collection].Collected = true;
}

const CollectionCompleteSetting* ItemsDataProvider::GetRewardToCollect(ItemCollectionType collection) const {
    auto* discovered = GetDiscoveredItemForCollection(collection);
    if (!discovered || discovered->Collected) return nullptr;
    bool isComplete = std::ranges::all_of(GetItemsOfCollection(collection),
                                          [&](auto* item) { return discovered->Ranks.contains(item->Rank); });
    return isComplete ? GetCollectionCompleteSetting(collection) : nullptr;
}

const std::map<ItemCollectionType, DiscoveredItemCollections>& ItemsDataProvider::GetDiscoveredItemsSaveData() const {
    return _record->DiscoveredItems;
}

std::set<ItemDepartmentType> ItemsDataProvider::GetDiscoveredDepartments() const {
    std::set<ItemDepartmentType> departments;
    for (auto& [collection, discovered] : _record->DiscoveredItems)
        departments.insert(GetDepartmentForCollection(collection));
    return departments;
}

bool ItemsDataProvider::IsDepartmentDiscovered(ItemDepartmentType department) const {
    return GetDiscoveredDepartments().contains(department);
}

void ItemsDataProvider::AddStorageItem(const StorageSaveData& item) {
    _record->StorageItems.push_back(item);
    _record->StorageItems.back().StorageKey = ++_lastStorageKey;
}

bool ItemsDataProvider::RemoveStorageItem(const StorageSaveData& item) {
    return std::erase_if(_record->StorageItems,
                         [key = item.StorageKey](auto& stored) { return stored.StorageKey == key; }) > 0;
}

std::vector<int32_t> ItemsDataProvider::LogAndDeleteAllStoredItems() {
    std::vector<int32_t> ids;
    for (auto& item : std::exchange(_record->StorageItems, {})) ids.push_back(item.ID);
    return ids;
}
