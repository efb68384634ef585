#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Items/ItemValues.h"

struct ItemCollectionsConfiguration;
struct ItemDepartmentSetting;
struct CollectionCompleteSetting;

ENUM(ItemUnmergeStatus, Success = 0, NoEnoughGems = 1, FullBoard = 2, WrongFormat = 3)

using ItemConfigs = std::vector<const ItemConfig*>;

// Answers all questions about the catalogue of items, and about what the player has seen of it. Entries exist as long
// as the game runs. Lists are in the order of the catalogue. An empty answer or null means that there is no such item.
class IItemsDataProvider {
public:
    virtual ~IItemsDataProvider() = default;

    virtual const ItemConfig* GetItem(int32_t id) const = 0;
    virtual const ItemConfig* GetItemOfRankAndCollection(int32_t rank, ItemCollectionType collection) const = 0;
    virtual ItemConfigs GetItemsOfCollection(ItemCollectionType collection) const = 0;
    virtual ItemConfigs GetItemsOfDepartment(ItemDepartmentType department) const = 0; // without the locked box
    virtual std::optional<ItemConfigAmount> GetConfigAmountFor(const ItemIdAmount& item) const = 0;
    virtual const ItemConfig* GetCoinItem() const = 0;
    virtual const ItemConfig* GetGemsItem() const = 0;
    virtual const ItemConfig* GetEnergyItem() const = 0;
    virtual const ItemConfig* GetBoxItem() const = 0;
    virtual bool IsBoxItem(int32_t id) const = 0;
    // "coin", "gems", "energy" or "box", otherwise the number.
    virtual std::string GetItemIdString(int32_t id) const = 0;

    virtual int32_t GetMaxRank(ItemCollectionType collection) const = 0; // 0: no such collection
    virtual bool IsAtMaxRank(const ItemConfig* item) const = 0;
    virtual const ItemConfig* TryMerge(const ItemConfig* source, const ItemConfig* target) const = 0;
    virtual ItemConfigs AutoMergeItems(ItemConfigs items) const = 0; // merges equal items until no two are equal
    virtual int32_t GetValueForItem(int32_t id) const = 0;           // coins for selling it
    virtual bool IsACaseAtWhenInHigherRank(const ItemConfig* item) const = 0;
    virtual ItemUnmergeStatus CanUnmerge(const ItemConfig* item) const = 0;

    virtual bool IsOfCollectionGroupType(ItemCollectionType collection,
                                         const std::vector<ItemCollectionGroupType>& groups) const = 0;
    virtual bool IsOfDepartmentType(int32_t id, ItemDepartmentType department) const = 0;
    virtual ItemDepartmentType GetDepartmentForCollection(ItemCollectionType collection) const = 0; // All: unknown
    virtual std::vector<ItemCollectionType> GetCollectionsOfDepartmentType(ItemDepartmentType department) const = 0;
    virtual std::set<ItemCollectionType>
    GetCollectionsOfGroupTypeAndDepartment(ItemCollectionGroupType group, ItemDepartmentType department) const = 0;
    virtual const ItemDepartmentSetting* GetDepartmentSetting(ItemDepartmentType department) const = 0;
    virtual const CollectionCompleteSetting* GetCollectionCompleteSetting(ItemCollectionType collection) const = 0;
    // The ids of the cases that give this collection.
    virtual std::set<int32_t> GetSourcesForCollectionsOfType(ItemCollectionType collection) const = 0;
    // Throws when the catalogue has no item of that rank at all.
    virtual ItemConfigAmount GetRandomItemOfGroupDepartmentAndRank(ItemCollectionGroupType group, int32_t rank,
                                                                   ItemDepartmentType department) const = 0;

    virtual bool CheckIfDiscovered(const ItemConfig* item) const = 0;
    virtual void AddToDiscovered(const ItemConfig* item) = 0;
    virtual void UpdateCollectionAsCollected(ItemCollectionType collection) = 0; // when its reward was collected
    virtual const DiscoveredItemCollections* GetDiscoveredItemForCollection(ItemCollectionType collection) const = 0;
    // The gems for a complete collection. Null if a rank is missing or the gems were collected.
    virtual const CollectionCompleteSetting* GetRewardToCollect(ItemCollectionType collection) const = 0;
    virtual const std::map<ItemCollectionType, DiscoveredItemCollections>& GetDiscoveredItemsSaveData() const = 0;
    virtual std::set<ItemDepartmentType> GetDiscoveredDepartments() const = 0;
    virtual bool IsDepartmentDiscovered(ItemDepartmentType department) const = 0;
};

// For loading the catalogue.
class IItemsDataSetter {
public:
    virtual ~IItemsDataSetter() = default;
    virtual void Init(ItemCollectionsConfiguration configuration) = 0;
    virtual void AddItemCollectionSource(ItemCollectionType collection, int32_t generatorId) = 0;
};
