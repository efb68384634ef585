#pragma once
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/ItemAmounts.h"
#include "engine/core/Sheet.h"

// How sheets write items; more in engine/core/Sheet.h:
//     ids and amounts              pairs<"item_id", "item_amount">
//     ranks and amounts            pairs<"item_rank", "item_amount">
//     collections and ranks        pairs<"coll_id", "item_rank">
//     groups, ranks and amounts    triples<"item_type", "item_rank", "item_amount">
//     the same with collections    triples<"coll_id", "item_rank", "item_amount">

// A group by its number. Anything else is a regular item.
struct GroupOrRegular {
    bool operator()(const SheetRow&, std::string_view cell, ItemCollectionGroupType& value) const {
        int64_t number;
        bool known = WholeFromText(cell, number) && std::in_range<int32_t>(number) &&
                     EnumTableOf<ItemCollectionGroupType>().ByValue(int32_t(number));
        value = known ? ItemCollectionGroupType(number) : ItemCollectionGroupType::RegularItems;
        return true;
    }
};

// Groups and ranks, one item each.
struct GroupRanks {
    bool operator()(const SheetRow& row, std::string_view cell, std::vector<ItemTypeRankAmount>& items) const {
        pairs<"item_type", "item_rank">(row, cell, items);
        for (auto& item : items) item.Amount = 1;
        return true;
    }
};

// What a case or a pack gives, with its share in percent.
struct CaseOutputs {
    bool operator()(const SheetRow& row, std::string_view, std::vector<CaseSpawnData>& outputs) const {
        outputs.clear();
        EachListPair(row, "output_item_ids", "output_item_weights",
                     [&](int32_t id, int32_t weight) { outputs.push_back({id, weight > 0 ? weight : 100}); });
        return true;
    }
};
