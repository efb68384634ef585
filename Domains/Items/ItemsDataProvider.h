#pragma once
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Items/ItemCatalogue.h"

// Adds to the catalogue what depends on the player: what they have seen, can afford and may get.
class ItemsDataProvider : public Service,
                          public ItemCatalogue,
                          public ISavedDataLoader<OneTimeFlags>,
                          public ISavedDataLoader<BoardSaveData> {
public:
    void LoadSavedData(OneTimeFlags& flags) override { _flags = &flags; }
    void LoadSavedData(BoardSaveData& record) override { _record = &record; }

    bool CheckIfDiscovered(const ItemConfig* item) const override;
    void AddToDiscovered(const ItemConfig* item) override;
    void UpdateCollectionAsCollected(ItemCollectionType collection) override;
    const DiscoveredItemCollections* GetDiscoveredItemForCollection(ItemCollectionType collection) const override;
    const CollectionCompleteSetting* GetRewardToCollect(ItemCollectionType collection) const override;
    const std::map<ItemCollectionType, DiscoveredItemCollections>& GetDiscoveredItemsSaveData() const override;
    std::set<ItemDepartmentType> GetDiscoveredDepartments() const override;
    bool IsDepartmentDiscovered(ItemDepartmentType department) const override;

    ItemUnmergeStatus CanUnmerge(const ItemConfig* item) const override;
    ItemConfigAmount GetRandomItemOfGroupDepartmentAndRank(ItemCollectionGroupType group, int32_t rank,
                                                           ItemDepartmentType department) const override;

private:
    ItemConfigs RandomCandidates(ItemCollectionGroupType group, int32_t rank, ItemDepartmentType department) const;
    bool MayBeGiven(ItemCollectionType collection) const;

    OneTimeFlags* _flags = nullptr;
    BoardSaveData* _record = nullptr;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
};
