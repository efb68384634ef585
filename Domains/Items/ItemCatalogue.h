#pragma once
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"

// What an item is, what it merges into and where it comes from. This never depends on the player.
class ItemCatalogue : public IItemsDataProvider, public IItemsDataSetter {
public:
    void Init(ItemCollectionsConfiguration configuration) override;
    void AddItemCollectionSource(ItemCollectionType collection, int32_t generatorId) override;

    const ItemConfig* GetItem(int32_t id) const override;
    const ItemConfig* GetItemOfRankAndCollection(int32_t rank, ItemCollectionType collection) const override;
    ItemConfigs GetItemsOfCollection(ItemCollectionType collection) const override;
    ItemConfigs GetItemsOfDepartment(ItemDepartmentType department) const override;
    std::optional<ItemConfigAmount> GetConfigAmountFor(const ItemIdAmount& item) const override;
    const ItemConfig* GetCoinItem() const override { return GetItem(SpecialItemIds::CoinsItemID); }
    const ItemConfig* GetGemsItem() const override { return GetItem(SpecialItemIds::GemsItemID); }
    const ItemConfig* GetEnergyItem() const override { return GetItem(SpecialItemIds::EnergyItemID); }
    const ItemConfig* GetBoxItem() const override { return GetItem(SpecialItemIds::BoxItemID); }
    bool IsBoxItem(int32_t id) const override { return id == SpecialItemIds::BoxItemID; }
    std::string GetItemIdString(int32_t id) const override;

    int32_t GetMaxRank(ItemCollectionType collection) const override;
    bool IsAtMaxRank(const ItemConfig* item) const override;
    const ItemConfig* TryMerge(const ItemConfig* source, const ItemConfig* target) const override;
    ItemConfigs AutoMergeItems(ItemConfigs items) const override;
    int32_t GetValueForItem(int32_t id) const override;
    bool IsACaseAtWhenInHigherRank(const ItemConfig* item) const override;

    bool IsOfCollectionGroupType(ItemCollectionType collection,
                                 const std::vector<ItemCollectionGroupType>& groups) const override;
    bool IsOfDepartmentType(int32_t id, ItemDepartmentType department) const override;
    ItemDepartmentType GetDepartmentForCollection(ItemCollectionType collection) const override;
    std::vector<ItemCollectionType> GetCollectionsOfDepartmentType(ItemDepartmentType department) const override;
    std::set<ItemCollectionType> GetCollectionsOfGroupTypeAndDepartment(ItemCollectionGroupType group,
                                                                        ItemDepartmentType department) const override;
    const ItemDepartmentSetting* GetDepartmentSetting(ItemDepartmentType department) const override;
    const CollectionCompleteSetting* GetCollectionCompleteSetting(ItemCollectionType collection) const override;
    std::set<int32_t> GetSourcesForCollectionsOfType(ItemCollectionType collection) const override;

private:
    struct Collection {
        ItemConfigs Items;
        int32_t MaxRank = 0;
        ItemDepartmentType Department{}; // the department of the collection's first item
    };
    void Add(const ItemConfig& item);
    void DropUnknownOutputs(SpawningItemConfig& generator) const;
    static void LimitOutput(SpawningItemConfig& generator);
    const Collection* Find(ItemCollectionType collection) const;

    ItemCollectionsConfiguration _configuration;
    ItemConfigs _items; // all items, in the order of the catalogue
    std::unordered_map<int32_t, const ItemConfig*> _itemsById;
    std::map<ItemCollectionType, Collection> _collections;
    std::map<ItemCollectionGroupType, std::set<ItemCollectionType>> _collectionsOfGroup;
    std::map<ItemCollectionType, std::set<int32_t>> _sources;
};
