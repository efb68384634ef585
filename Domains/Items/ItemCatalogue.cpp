#include "Domains/Items/ItemCatalogue.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "ItemCatalogue";

// ---- the catalogue

void ItemCatalogue::Init(ItemCollectionsConfiguration configuration) {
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

void ItemCatalogue::DropUnknownOutputs(SpawningItemConfig& generator) const {
    std::erase_if(generator.CaseSpawnData, [&](auto& output) {
        if (GetItem(output.ID)) return false;
        LogError(Format("Item %d can't give item %d, which doesn't exist", int(generator.ID), int(output.ID)), LogTag);
        return true;
    });
}

void ItemCatalogue::LimitOutput(SpawningItemConfig& generator) {
    static constexpr int32_t Most = SpawningItemConfig::MaxItemOutput;
    if (generator.ItemOutput <= Most) return;
    LogError(
        Format("Item %d can't give %d items. It gives %d", int(generator.ID), int(generator.ItemOutput), int(Most)),
        LogTag);
    generator.ItemOutput = Most;
}

void ItemCatalogue::Add(const ItemConfig& item) {
    _items.push_back(&item);
    _itemsById[item.ID] = &item;
    auto [entry, isNew] = _collections.try_emplace(item.ItemCollectionType);
    auto& collection = entry->second;
    if (isNew) collection.Department = item.ItemDepartmentType;
    collection.Items.push_back(&item);
    collection.MaxRank = std::max(collection.MaxRank, item.Rank);
    _collectionsOfGroup[item.ItemType].insert(item.ItemCollectionType);
}

void ItemCatalogue::AddItemCollectionSource(ItemCollectionType collection, int32_t generatorId) {
    _sources[collection].insert(generatorId);
}

const ItemCatalogue::Collection* ItemCatalogue::Find(ItemCollectionType collection) const {
    auto found = _collections.find(collection);
    return found == _collections.end() ? nullptr : &found->second;
}

const ItemConfig* ItemCatalogue::GetItem(int32_t id) const {
    auto found = _itemsById.find(id);
    return found == _itemsById.end() ? nullptr : found->second;
}

const ItemConfig* ItemCatalogue::GetItemOfRankAndCollection(int32_t rank, ItemCollectionType collection) const {
    if (auto* found = Find(collection))
        for (auto* item : found->Items)
            if (item->Rank == rank) return item;
    return nullptr;
}

ItemConfigs ItemCatalogue::GetItemsOfCollection(ItemCollectionType collection) const {
    auto* found = Find(collection);
    return found ? found->Items : ItemConfigs{};
}

ItemConfigs ItemCatalogue::GetItemsOfDepartment(ItemDepartmentType department) const {
    ItemConfigs items;
    for (auto* item : _items)
        if (item->ItemDepartmentType == department && !item->IsBoxItem()) items.push_back(item);
    return items;
}

std::optional<ItemConfigAmount> ItemCatalogue::GetConfigAmountFor(const ItemIdAmount& item) const {
    auto* config = GetItem(item.ItemId);
    if (!config) return {};
    return ItemConfigAmount{config, item.Amount};
}

std::string ItemCatalogue::GetItemIdString(int32_t id) const {
    switch (id) {
    case SpecialItemIds::CoinsItemID: return "coin";
    case SpecialItemIds::GemsItemID: return "gems";
    case SpecialItemIds::EnergyItemID: return "energy";
    case SpecialItemIds::BoxItemID: return "box";
    default: return std::to_string(id);
    }
}

// ---- merging and selling

int32_t ItemCatalogue::GetMaxRank(ItemCollectionType collection) const {
    auto* found = Find(collection);
    return found ? found->MaxRank : 0;
}

bool ItemCatalogue::IsAtMaxRank(const ItemConfig* item) const {
    return item && item->Rank == GetMaxRank(item->ItemCollectionType);
}

const ItemConfig* ItemCatalogue::TryMerge(const ItemConfig* source, const ItemConfig* target) const {
    if (!source || !target) return nullptr;
    if (source->ItemCollectionType != target->ItemCollectionType || source->Rank != target->Rank) return nullptr;
    return GetItemOfRankAndCollection(source->Rank + 1, source->ItemCollectionType);
}

ItemConfigs ItemCatalogue::AutoMergeItems(ItemConfigs items) const {
    for (bool merged = true; merged;) {
        merged = false;
        ItemConfigs result;
        for (auto [item, count] : EnumerableExtensions::MapToFrequencyDictionary(items)) {
            // Two items give one of the next rank, and two of those merge again, so that each rank keeps at most one.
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

bool ItemCatalogue::IsACaseAtWhenInHigherRank(const ItemConfig* item) const {
    for (; item; item = GetItemOfRankAndCollection(item->Rank + 1, item->ItemCollectionType)) {
        if (dynamic_cast<const CaseItemConfig*>(item)) return true;
        if (typeid(*item) != typeid(ItemConfig)) return false; // a booster, a pack, a bag
    }
    return false;
}

int32_t ItemCatalogue::GetValueForItem(int32_t id) const {
    auto* item = GetItem(id);
    return item && !IsACaseAtWhenInHigherRank(item) ? item->SaleValue : 0;
}

// ---- groups and departments

bool ItemCatalogue::IsOfCollectionGroupType(ItemCollectionType collection,
                                            const std::vector<ItemCollectionGroupType>& groups) const {
    return std::ranges::any_of(groups, [&](auto group) {
        auto found = _collectionsOfGroup.find(group);
        return found != _collectionsOfGroup.end() && found->second.contains(collection);
    });
}

bool ItemCatalogue::IsOfDepartmentType(int32_t id, ItemDepartmentType department) const {
    auto* item = GetItem(id);
    return item && item->ItemDepartmentType == department;
}

ItemDepartmentType ItemCatalogue::GetDepartmentForCollection(ItemCollectionType collection) const {
    auto* found = Find(collection);
    return found ? found->Department : ItemDepartmentType::All;
}

std::vector<ItemCollectionType> ItemCatalogue::GetCollectionsOfDepartmentType(ItemDepartmentType department) const {
    std::vector<ItemCollectionType> collections;
    for (auto* item : _items)
        if (item->ItemDepartmentType == department &&
            std::ranges::find(collections, item->ItemCollectionType) == collections.end())
            collections.push_back(item->ItemCollectionType);
    return collections;
}

std::set<ItemCollectionType>
ItemCatalogue::GetCollectionsOfGroupTypeAndDepartment(ItemCollectionGroupType group,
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

// If a key has several rows, the last one counts.
template <class Settings, class Key, class Member>
static const typename Settings::value_type* FindLast(const Settings& settings, Key key, Member member) {
    for (size_t i = settings.size(); i-- > 0;)
        if (settings[i].*member == key) return &settings[i];
    return nullptr;
}

const ItemDepartmentSetting* ItemCatalogue::GetDepartmentSetting(ItemDepartmentType department) const {
    return FindLast(_configuration.ItemDepartmentSettings, department, &ItemDepartmentSetting::DepartmentType);
}

const CollectionCompleteSetting* ItemCatalogue::GetCollectionCompleteSetting(ItemCollectionType collection) const {
    return FindLast(_configuration.CollectionCompleteSettings, collection,
                    &CollectionCompleteSetting::ItemCollectionType);
}

std::set<int32_t> ItemCatalogue::GetSourcesForCollectionsOfType(ItemCollectionType collection) const {
    auto found = _sources.find(collection);
    return found == _sources.end() ? std::set<int32_t>{} : found->second;
}
