/*
 * Checks the converters between lists of items and saved JSON or sheet cells. Read and Write run a
 * converter on a text or a list, so each case is a plain comparison. Much of the input is
 * malformed on purpose: the readers skip or replace bad parts and still return the rest.
 */
#include "Domains/Data/Items/TypeConverters/ItemCells.h"
#include "Domains/Data/Items/TypeConverters/ItemDocuments.h"

template <class Converter> static auto Read(const char* text) {
    JsonDocument document(text);
    return Converter::ReadJson(document.Root());
}
template <class Converter, class List> static std::string Write(const List& list) {
    JsonWriter out;
    Converter::WriteJson(out, list);
    return out.Text;
}

TEST_CASE("lists of items become JSON objects with a name for each entry") {
    using Amounts = ItemIdAmountListJsonConverter;
    // Entries with the same ID are added up at the place of the first: 3 + 5 = 8 for item 14.
    CHECK(Write<Amounts>(std::vector<ItemIdAmount>{{14, 3}, {9, 1}, {14, 5}}) == R"({"14":8,"9":1})");
    // An array of one number counts as that number, and a string or an empty array as 0. The key x
    // is no ID, so its entry is dropped.
    CHECK(Read<Amounts>(R"({"14":3,"9":[5],"x":2,"4":"7","5":[]})") ==
          std::vector<ItemIdAmount>{{14, 3}, {9, 5}, {4, 0}, {5, 0}});
    CHECK(Read<Amounts>("[1]").empty());

    using Ranks = ItemRankAmountListConverter;
    CHECK(Write<Ranks>(std::vector<ItemRankAmount>{{3, 2}, {4, 1}, {3, 2}}) ==
          R"({"3_2":{"Rank":3,"Amount":2},"4_1":{"Rank":4,"Amount":1}})");
    // The key supplies rank and amount, and fields in the value replace them: 4_2 with Rank 5
    // becomes 5 and 2. Keys that are not exactly two numbers are skipped, while 8_9 counts
    // although its value is no object.
    CHECK(Read<Ranks>(R"({"3_2":{},"4_2":{"Rank":5},"6_2":{"Rank":[7]},"1_2_3":{},"a_2":{},"8_9":1})") ==
          std::vector<ItemRankAmount>{{3, 2}, {5, 2}, {7, 2}, {8, 9}});
    CHECK(Read<Ranks>("null").empty());

    using Daily = DailyItemsSaveDataListConverter;
    std::vector<DailyItemsSaveData> deals = {{1, 2, true, 3, 82}, {4, 5}};
    CHECK(Read<Daily>(Write<Daily>(deals).c_str()) == deals);
    CHECK(Read<Daily>(R"({"7":{"OfferID":7},"2":{"OfferID":2,"ItemID":5}})") ==
          std::vector<DailyItemsSaveData>{{7}, {2, 0, false, 0, 5}});
}

TEST_CASE("sheets can name groups of items") {
    std::vector<std::string> names = {"item_type", "item_rank", "item_type_2", "item_rank_2", "item_type_3"},
                             cells = {"3", "", "8", "2", "5"};
    SheetRow row{names, cells};
    std::vector<ItemTypeRankAmount> items;
    ItemGroupRanksConverter{}(row, "", items);
    // The first group has an empty rank and the third has no rank column, so only the pair 8 and 2
    // gives an entry, with an amount of 1.
    CHECK(items == std::vector<ItemTypeRankAmount>{{ItemCollectionGroupType::Coins, 2, 1}});
    // 13 is refused although 100 is accepted, so a check against a highest value would not be
    // enough.
    for (auto [cell, group] : {std::pair("7", 7), {"13", 0}, {"", 0}, {"x", 0}, {"100", 100}}) {
        ItemCollectionGroupType read{};
        ItemCollectionGroupTypeConverter{}(row, cell, read);
        CHECK(int(read) == group);
    }
}
