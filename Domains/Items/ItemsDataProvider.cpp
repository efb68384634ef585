#include "Domains/Items/ItemsDataProvider.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

// ---- what the player has seen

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

// ---- what the player can afford and get

ItemUnmergeStatus ItemsDataProvider::CanUnmerge(const ItemConfig* item) const {
    if (!item || item->ItemDepartmentType == ItemDepartmentType::Currency || item->Rank <= 1 || !item->UnmergeGemsCost)
        return ItemUnmergeStatus::WrongFormat;
    return _currencyDataProvider->CanUseCurrency(CurrencyType::Gems, item->UnmergeGemsCost)
               ? ItemUnmergeStatus::Success
               : ItemUnmergeStatus::NoEnoughGems;
}

// Players don't get some boosters before they have learnt what they do.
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
        for (auto* item : GetItemsOfCollection(collection))
            if (item->Rank == rank && item->ItemType == group && MayBeGiven(collection)) candidates.push_back(item);
    if (!candidates.empty()) return candidates;
    auto anything =
        GetCollectionsOfGroupTypeAndDepartment(ItemCollectionGroupType::RegularItems, ItemDepartmentType::All);
    for (auto collection : anything)
        for (auto* item : GetItemsOfCollection(collection))
            if (item->Rank == rank) candidates.push_back(item);
    return candidates;
}

ItemConfigAmount ItemsDataProvider::GetRandomItemOfGroupDepartmentAndRank(ItemCollectionGroupType group, int32_t rank,
                                                                          ItemDepartmentType department) const {
    auto candidates = RandomCandidates(group, rank, department);
    if (candidates.empty()) throw std::invalid_argument("No items found for the given type and rank");
    return {EnumerableExtensions::RandomItem(candidates), 1};
}
