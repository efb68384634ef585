#pragma once
#include "Domains/Data/Items/Configs/SpecialItemIds.h"
#include "Domains/Data/Items/ItemEnums.h"

// One entry of the catalogue: anything that can be on the board, in the wardrobe or in a reward. Cases, boosters, gift
// packs and goody bags have types of their own below, which a dynamic_cast tells apart.
struct ItemConfigBase {
    virtual ~ItemConfigBase() = default;
    bool operator==(const ItemConfigBase&) const = default;
};

struct ItemConfig : ItemConfigBase {
    ::ItemDepartmentType ItemDepartmentType{};
    std::string DepartmentName;
    ItemCollectionGroupType ItemType{}; // the group of its collection
    ::ItemCollectionType ItemCollectionType{};
    std::string CollectionName;
    std::string CollectionDisplayName;
    int32_t ID = 0;
    std::string ItemName; // for analytics and pictures
    int32_t Rank = 0;     // 1 is the first of a collection
    std::string DisplayName;
    int32_t Value = 0;            // what a currency item pays when it is collected
    uint32_t UnmergeGemsCost = 0; // 0: cannot be split
    int32_t SaleValue = 0;        // how many coins players get for it

    FIELDS(ItemDepartmentType, DepartmentName, ItemType, ItemCollectionType, CollectionName, CollectionDisplayName, ID,
           ItemName, Rank, DisplayName, Value, UnmergeGemsCost, SaleValue)
    bool operator==(const ItemConfig&) const = default;
    bool IsBoxItem() const { return ID == SpecialItemIds::BoxItemID; }
};

struct CaseSpawnData {
    int32_t ID = 0;       // the item that comes out; for a goody bag, the store offer whose items come out
    int32_t Weight = 100; // percent
    FIELDS(ID, Weight)
    bool operator==(const CaseSpawnData&) const = default;
};

// Gives other items when it is tapped.
struct SpawningItemConfig : ItemConfig {
    static constexpr int32_t MaxItemOutput = 1000; // all of them wait in a queue from the start
    int32_t ItemOutput = 0;
    std::vector<::CaseSpawnData> CaseSpawnData;
    FIELDS_AFTER(ItemConfig, ItemOutput, CaseSpawnData)
    bool operator==(const SpawningItemConfig&) const = default;
};

// Refills with time.
struct CaseItemConfig final : SpawningItemConfig {
    int32_t SkipRechargeGems = 0;
    int32_t GemsDecreaseRateSeconds = 0;
    int32_t RoundOneChargeSeconds = 0; // how long one round charges. Three rounds fill the case
    int32_t FullChargeSeconds = 0;
    FIELDS_AFTER(SpawningItemConfig, SkipRechargeGems, GemsDecreaseRateSeconds, RoundOneChargeSeconds,
                 FullChargeSeconds)
    bool operator==(const CaseItemConfig&) const = default;
};

struct BoosterItemConfig final : ItemConfig {
    int32_t ItemOutput = 0; // its strength, for example the extra items for a case
    FIELDS_AFTER(ItemConfig, ItemOutput)
    bool operator==(const BoosterItemConfig&) const = default;
};

// Disappears when it is empty.
struct GiftPackItemConfig final : SpawningItemConfig {
    bool operator==(const GiftPackItemConfig&) const = default;
};

// Like a gift pack, but its items are drawn from an offer of the store.
struct GoodyBagItemConfig : SpawningItemConfig {
    bool operator==(const GoodyBagItemConfig&) const = default;
    int32_t OfferId() const { return CaseSpawnData.empty() ? -1 : CaseSpawnData.front().ID; }
};
