/*
 * Small value records that say which item, rank, group or collection is meant and, in most of
 * them, how many. They compare by value, field by field.
 */
#pragma once
#include "Domains/Data/Items/ItemEnums.h"

struct ItemIdAmount {
    int32_t ItemId = 0;
    int32_t Amount = 0;
    FIELDS(ItemId AS("id"), Amount AS("a"))
    bool operator==(const ItemIdAmount&) const = default;
};

struct ItemRankAmount {
    int32_t Rank = 0;
    int32_t Amount = 0;
    FIELDS(Rank AS("r"), Amount AS("a"))
    bool operator==(const ItemRankAmount&) const = default;
    // Rank 1 with amount 12 gives "1_12", and rank 11 with amount 2 gives "11_2"; without the
    // separator both would be "112".
    std::string Key() const { return std::to_string(Rank) + "_" + std::to_string(Amount); }
};

struct ItemTypeRankAmount {
    ::ItemCollectionGroupType ItemCollectionGroupType{};
    int32_t Rank = 0;
    int32_t Amount = 0;
    FIELDS(ItemCollectionGroupType, Rank, Amount)
    bool operator==(const ItemTypeRankAmount&) const = default;
    // The group doesn't count: an entry with a group but neither rank nor amount is still empty.
    bool IsEmpty() const { return Rank == 0 && Amount == 0; }
};

struct ItemCollectionRankAmount {
    ItemCollectionType CollectionType{};
    int32_t Rank = 0;
    int32_t Amount = 0;
    FIELDS(CollectionType, Rank, Amount)
    bool operator==(const ItemCollectionRankAmount&) const = default;
    // Here a collection other than None is enough to make the entry not empty.
    bool IsEmpty() const { return *this == ItemCollectionRankAmount{}; }
};

struct ItemRewardData {
    // The order of the fields is the sort order: item id, then amount, then AsCurrency with false
    // first.
    int32_t ItemId = 0;
    int32_t Amount = 0;
    bool AsCurrency = false; // true: the amount is added to the balance, not to the gifts
    FIELDS(ItemId, Amount, AsCurrency)
    auto operator<=>(const ItemRewardData&) const = default;
};

struct ItemCollectionRank {
    ::ItemCollectionType ItemCollectionType{};
    int32_t ItemRank = 0;
    FIELDS(ItemCollectionType, ItemRank)
    bool operator==(const ItemCollectionRank&) const = default;
};
