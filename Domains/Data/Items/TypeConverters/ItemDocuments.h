#pragma once
#include "Domains/Data/Items/ItemAmounts.h"
#include "Domains/Data/Store/StoreSaveData.h"

// Write lists of items as objects with a name for each entry, for documents whose entries are queried by name. The
// game's own cloud has plain lists. Anything else than such an object reads as an empty list.

struct ItemIdAmountListJsonConverter { // {"14":3}: three of item 14
    static void WriteJson(JsonWriter& out, const std::vector<ItemIdAmount>& items);
    static std::vector<ItemIdAmount> ReadJson(const Json& json);
};

struct ItemRankAmountListConverter { // {"3_2":{"Rank":3,"Amount":2}}
    static void WriteJson(JsonWriter& out, const std::vector<ItemRankAmount>& items);
    static std::vector<ItemRankAmount> ReadJson(const Json& json);
};

struct DailyItemsSaveDataListConverter { // {"0":{...},"1":{...}}
    static void WriteJson(JsonWriter& out, const std::vector<DailyItemsSaveData>& items);
    static std::vector<DailyItemsSaveData> ReadJson(const Json& json);
};
