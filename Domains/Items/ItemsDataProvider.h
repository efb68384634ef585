#pragma once
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"

// The catalogue and the board's save record answer here: what an item is, what has been seen, what lies in the
// wardrobe. Catalogue questions wait for Init, the others for the player's state.
class ItemsDataProvider : public Service,
                          public IItemsDataProvider,
                          public IItemsDataSetter,
                          public IStorageDataProvider,
                          public ISavedDataLoader<OneTimeFlags>,
                          public ISavedDataLoader<BoardSaveData> {
public:
    void Init(ItemCollectionsConfiguration configuration) override;
    void AddItemCollectionSource(ItemCollectionType collection, int32_t generatorId) override;
    void LoadSavedData(OneTimeFlags& flags) override { _flags = &flags; }
    void LoadSavedData(BoardSaveData& record) override;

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
    ItemUnmergeStatus CanUnmerge(const ItemConfig* item) const override;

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
    ItemConfigAmount GetRandomItemOfGroupDepartmentAndRank(ItemCollectionGroupType group, int32_t rank,
                                                           ItemDepartmentType department) const override;

    bool CheckIfDiscovered(const ItemConfig* item) const override;
    void AddToDiscovered(const ItemConfig* item) override;
    void UpdateCollectionAsCollected(ItemCollectionType collection) override;
    const DiscoveredItemCollections* GetDiscoveredItemForCollection(ItemCollectionType collection) const override;
    const CollectionCompleteSetting* GetRewardToCollect(ItemCollectionType collection) const override;
    const std::map<ItemCollectionType, DiscoveredItemCollections>& GetDiscoveredItemsSaveData() const override;
    std::set<ItemDepartmentType> GetDiscoveredDepartments() const override;
    bool IsDepartmentDiscovered(ItemDepartmentType department) const override;

    int32_t MaxStorageCapacity() const override { return _record->MaxStorageCapacity; }
    void SetMaxStorageCapacity(int32_t capacity) override { _record->SetStorageCapacity(capacity); }
    int32_t ItemsInStorage() const override { return int32_t(_record->StorageItems.size()); }
    const std::vector<StorageSaveData>& StorageItems() const override { return _record->StorageItems; }
    void AddStorageItem(const StorageSaveData& item) override;
    bool RemoveStorageItem(const StorageSaveData& item) override;
    std::vector<int32_t> LogAndDeleteAllStoredItems() override;

private:
    struct Collection {
        ItemConfigs Items;
        int32_t MaxRank = 0;
        ItemDepartmentType Department{}; // of its first item
    };
    void Add(const ItemConfig& item);
    void DropUnknownOutputs(SpawningItemConfig& generator) const;
    static void LimitOutput(SpawningItemConfig& generator);
    const Collection* Find(ItemCollectionType collection) const;
    ItemConfigs RandomCandidates(ItemCollectionGroupType group, int32_t rank, ItemDepartmentType department) const;
    bool MayBeGiven(ItemCollectionType collection) const;

    ItemCollectionsConfiguration _configuration;
    ItemConfigs _items; // in the order of the catalogue
    std::unordered_map<int32_t, const ItemConfig*> _itemsById;
    std::map<ItemCollectionType, Collection> _collections;
    std::map<ItemCollectionGroupType, std::set<ItemCollectionType>> _collectionsOfGroup;
    std::map<ItemCollectionType, std::set<int32_t>> _sources;

    OneTimeFlags* _flags = nullptr;
    BoardSaveData* _record = nullptr;
    int32_t _lastStorageKey = 0;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IWardrobeConfiguration> _wardrobeConfiguration;
};
