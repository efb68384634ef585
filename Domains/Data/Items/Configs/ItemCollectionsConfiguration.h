#pragma once
#include "Domains/Data/Items/Configs/ItemConfig.h"

struct ItemDepartmentSetting {
    ItemDepartmentType DepartmentType{};
    std::string DepartmentName;
    std::string DepartmentIcon; // name of its picture
    FIELDS(DepartmentType, DepartmentName, DepartmentIcon)
    bool operator==(const ItemDepartmentSetting&) const = default;
};

// The reward for having seen every rank of a collection.
struct CollectionCompleteSetting {
    ::ItemCollectionType ItemCollectionType{};
    std::string CollectionName;
    int32_t MaxRank = 0;
    int32_t GemRewards = 0;
    FIELDS(ItemCollectionType, CollectionName, MaxRank, GemRewards)
    bool operator==(const CollectionCompleteSetting&) const = default;
};

// The catalogue of items. It never changes after loading, because others keep pointers to its entries.
struct ItemCollectionsConfiguration {
    std::vector<ItemDepartmentSetting> ItemDepartmentSettings;
    std::vector<CollectionCompleteSetting> CollectionCompleteSettings;
    std::vector<CaseItemConfig> CaseItemConfigurations;
    std::vector<ItemConfig> ItemConfigurations; // all items that have no type of their own
    std::vector<BoosterItemConfig> BoosterItemConfigurations;
    std::vector<GiftPackItemConfig> GiftPackItemConfigurations;
    std::vector<GoodyBagItemConfig> GoodyBagsItemConfigurations;

    FIELDS(ItemDepartmentSettings, CollectionCompleteSettings, CaseItemConfigurations, ItemConfigurations,
           BoosterItemConfigurations, GiftPackItemConfigurations, GoodyBagsItemConfigurations)

    // Both are computed at each call, so keep the result. If two entries have the same id, the first one counts.
    std::vector<const ItemConfig*> ItemConfigs() const; // plain items first, the locked box last
    // The cases and gift packs that give each collection.
    std::map<ItemCollectionType, std::set<int32_t>> ItemSources() const;

    static const ItemConfig& BoxItem();
};
extern template const RecordType& engine::RecordOf<ItemCollectionsConfiguration>(); // compiled once, with its sheet
