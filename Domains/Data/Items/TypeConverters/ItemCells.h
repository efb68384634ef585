#pragma once
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/ItemAmounts.h"
#include "engine/core/Sheet.h"

// How sheets write items. The templates for these converters are in engine/core/Sheet.h.

using ItemIdAmountsListConverter = BasePairClassConverter<"item_id", "item_amount">;
using ItemRankAmountsConverter = BasePairClassConverter<"item_rank", "item_amount">;
using ItemCollectionRanksConverter = BasePairClassConverter<"coll_id", "item_rank">;
using ItemGroupRankAmountsConverter = BaseThreePropClassConverter<"item_type", "item_rank", "item_amount">;
using ItemCollectionRankAmountsConverter = BaseThreePropClassConverter<"coll_id", "item_rank", "item_amount">;

// The first of the items that a row names.
struct ItemIdAmountSingleConverter {
    bool operator()(const SheetRow& row, std::string_view cell, std::optional<ItemIdAmount>& item) const {
        std::vector<ItemIdAmount> items;
        ItemIdAmountsListConverter{}(row, cell, items);
        item = items.empty() ? std::nullopt : std::optional(items.front());
        return true;
    }
};

// Reads a group by its number. Anything unknown is a regular item.
struct ItemCollectionGroupTypeConverter {
    bool operator()(const SheetRow&, std::string_view cell, ItemCollectionGroupType& value) const {
        int32_t number;
        bool known = IntegerFromText(cell, number) && EnumTableOf<ItemCollectionGroupType>().ByValue(number);
        value = known ? ItemCollectionGroupType(number) : ItemCollectionGroupType::RegularItems;
        return true;
    }
};

// Groups and ranks, with one item each.
struct ItemGroupRanksConverter {
    bool operator()(const SheetRow& row, std::string_view cell, std::vector<ItemTypeRankAmount>& items) const {
        BasePairClassConverter<"item_type", "item_rank">{}(row, cell, items);
        for (auto& item : items) item.Amount = 1;
        return true;
    }
};

// The collections named in two columns. Empty if the sheet lacks one of the columns.
template <ColumnName A, ColumnName B> struct ItemCollectionTypeConverter {
    bool operator()(const SheetRow& row, std::string_view,
                    std::optional<std::vector<ItemCollectionType>>& collections) const {
        collections.reset();
        if (!row.Cell(A.Text) || !row.Cell(B.Text)) return true;
        collections.emplace();
        for (auto column : {A.Text, B.Text})
            if (ItemCollectionType collection; row.Read(column, collection)) collections->push_back(collection);
        return true;
    }
};

// The items that a case or a pack gives, each with its share in percent.
struct CaseOutputsConverter {
    bool operator()(const SheetRow& row, std::string_view, std::vector<CaseSpawnData>& outputs) const {
        outputs.clear();
        EachListPair(row, "output_item_ids", "output_item_weights",
                     [&](int32_t id, int32_t weight) { outputs.push_back({id, weight > 0 ? weight : 100}); });
        return true;
    }
};
