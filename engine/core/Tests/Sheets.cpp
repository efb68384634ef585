#include "engine/core/Csv.h"
#include "engine/core/Sheet.h"

ENUM(Cloth, None, Silk, Wool AS("warm wool"))

struct ClothAmount {
    Cloth Kind{};
    int32_t Rank = 0;
    uint32_t Amount = 0;
    FIELDS(Kind, Rank, Amount)
    bool operator==(const ClothAmount&) const = default;
};
struct Pattern {
    int32_t Id = 0;
    std::string Name;
    Cloth Kind{};
    Cloth Lining = Cloth::Silk;
    int32_t Pins = 3;
    std::optional<int32_t> Slot;
    bool Tall = false;
    float Chance = 0;
    Decimal Price, Discount;
    Int2 Cell;
    std::vector<int32_t> Sizes;
    std::vector<std::string> Tags;
    std::vector<ClothAmount> Needs, Extras;
    FIELDS(Id, Name, Kind, Lining, Pins, Slot, Tall, Chance, Price, Discount, Cell, Sizes, Tags, Needs, Extras)
};

static const SheetMap<Pattern> patternMap = {
    {"id", &Pattern::Id},
    {"name", &Pattern::Name},
    {"cloth", &Pattern::Kind},
    {"lining", &Pattern::Lining, StringEnumDisplayNameConverter{}},
    {"pins", &Pattern::Pins, ZeroIfEmpty{}},
    {"slot", &Pattern::Slot},
    {"tall", &Pattern::Tall, ZeroIfEmpty{}},
    {"chance", &Pattern::Chance, PercentageConverter{}},
    {"price", &Pattern::Price, ZeroIfEmpty{}},
    {"discount", &Pattern::Discount, PercentageConverter{}},
    {"cell", &Pattern::Cell},
    {"sizes", &Pattern::Sizes},
    {"tags", &Pattern::Tags},
    {"", &Pattern::Needs, pairs<"need", "need_rank">},
    {"", &Pattern::Extras, triples<"more", "more_rank", "more_amount">},
};

TEST_CASE("a sheet is cut into its tables") {
    Sheet sheet("Wardrobe", "PATTERNS,,,,,COLOURS,\r\n,id,name,,left,colour,hex\r\n,1,\"a, \"\"b\"\"\",,7,red,f00\r\n"
                            ",,,x,,blue\r\n , 2 ,,,,,\r\n");
    REQUIRE(sheet.Sections.size() == 2);
    auto& patterns = *sheet.Find("PATTERNS");
    CHECK(patterns.Names == std::vector<std::string>{"id", "name", "left"});
    REQUIRE(patterns.Lines.size() == 2);
    CHECK(patterns.Lines[0].Cells == std::vector<std::string>{"1", "a, \"b\""});
    CHECK(patterns.Lines[1].Number == 5);
    CHECK(*patterns.Row(patterns.Lines[0]).Cell("left") == "");
    auto& colours = *sheet.Find("COLOURS");
    REQUIRE(colours.Lines.size() == 2);
    CHECK(*colours.Row(colours.Lines[1]).Cell("hex") == "");
    CHECK(colours.Row(colours.Lines[1]).Cell("id") == nullptr);
    CHECK(Sheet("Empty", "").Sections.empty());
}

TEST_CASE("cells become members") {
    Sheet sheet(
        "Wardrobe",
        "PATTERNS,,,,,,,,,,,,,,,,,\n"
        "id,name,cloth,lining,slot,tall,chance,price,discount,cell,sizes,tags,need,need_rank,need_2,need_rank_2\n"
        "5,Gown,wool,Warm Wool,,TRUE,12.5%,4.99,20%,\"3, 4\",\"1,,x,8,\",\"a, b\",Silk,2,2,9\n"
        "6,,1,velvet,8,,7,,,\"1,2,3\",,,Silk,,Wool,1\n"
        "7,,velvet\n");
    std::vector<std::string> faults;
    auto patterns = patternMap.ReadAll(sheet.Sections[0], faults);
    REQUIRE(patterns.size() == 2);
    auto& gown = patterns[0];
    CHECK(gown.Kind == Cloth::Wool);
    CHECK(gown.Lining == Cloth::Wool);
    CHECK(gown.Pins == 3);
    CHECK(!gown.Slot);
    CHECK(gown.Tall);
    CHECK(gown.Chance == 0.125f);
    CHECK(gown.Price.Text() == "4.99");
    CHECK(gown.Discount.Text() == "0.20");
    CHECK(gown.Cell == Int2{3, 4});
    CHECK(gown.Sizes == std::vector<int32_t>{1, 0, 0, 8, 0});
    CHECK(gown.Tags == std::vector<std::string>{"a", "b"});
    CHECK(gown.Needs == std::vector<ClothAmount>{{Cloth::Silk, 2}, {Cloth::Wool, 9}});
    CHECK(patterns[1].Lining == Cloth::Silk);
    CHECK(patterns[1].Slot == 8);
    CHECK(patterns[1].Chance == 7);
    CHECK(patterns[1].Cell == Int2{});
    CHECK(patterns[1].Needs == std::vector<ClothAmount>{{Cloth::Wool, 1}});
    CHECK(faults == std::vector<std::string>{"Wardrobe, PATTERNS: the column \"pins\" is missing",
                                             "Wardrobe, line 5, PATTERNS: column \"cloth\" cannot take \"velvet\", it "
                                             "wants one of None, Silk, Wool"});
}

TEST_CASE("repeated columns of three and of lists") {
    std::vector<std::string> names = {"more",   "more_rank",   "more_1", "more_rank_1", "more_amount_1",
                                      "more_7", "more_rank_7", "ids",    "weights"},
                             cells = {"Silk", "", "", "3", "x", "Wool", "1", "1,2,3", "5,5"};
    SheetRow row{names, cells};
    Pattern pattern;
    std::string fault;
    CHECK(patternMap.Read(row, pattern, fault));
    CHECK(pattern.Extras == std::vector<ClothAmount>{{Cloth::Silk}, {Cloth::None, 3}});
    std::vector<IntPair> outputs;
    EachListPair(row, "ids", "weights", [&](int32_t id, int32_t weight) { outputs.push_back({id, weight}); });
    CHECK(outputs == std::vector<IntPair>{{1, 5}, {2, 5}, {3, 0}});
}
