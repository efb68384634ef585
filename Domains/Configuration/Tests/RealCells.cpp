/*
 * Checks the sheet reader and the cell converters against the sheets that the game really uses.
 * RealSheet loads one file, Read finds a column in it and converts the first cell, and the last
 * test compares the results with literal values. Whoever edits the first row of such a table may
 * therefore have to change the expected values here.
 */
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"
#include "engine/core/Files.h"
#include "engine/core/Sheet.h"

// Takes the name without folder and extension. REQUIRE ends the test if the file can't be read, so
// the text can be dereferenced after it.
static Sheet RealSheet(const std::string& name) {
    auto text = ReadFile(std::filesystem::path(OTTILIE_SOURCE) / "content/sheets" / (name + ".csv"));
    REQUIRE(text);
    return Sheet(name, *text);
}

TEST_CASE("every table of the real sheets has rows, and no column name twice") {
    for (auto& file : std::filesystem::directory_iterator(std::filesystem::path(OTTILIE_SOURCE) / "content/sheets")) {
        auto sheet = RealSheet(file.path().stem());
        CHECK_FALSE(sheet.Sections.empty());
        for (auto& section : sheet.Sections) {
            CAPTURE(section.Sheet);
            CAPTURE(section.Title);
            CHECK_FALSE(section.Lines.empty());
            // A set drops repeated names: with a, b, a it has 2 entries against 3 names, and the
            // check fails.
            CHECK(std::set(section.Names.begin(), section.Names.end()).size() == section.Names.size());
        }
    }
}

// Reads this column in the first row of the first table that has it.
template <class M, class Converter = AsIs>
static M Read(const char* sheetName, std::string_view column, Converter converter = {}) {
    auto sheet = RealSheet(sheetName);
    for (auto& section : sheet.Sections) {
        // Needs at least one line in every table up to the one with the column, which the test
        // above checks.
        auto row = section.Row(section.Lines[0]);
        auto cell = row.Cell(column);
        if (!cell) continue;
        M value{};
        // A failed CHECK lets the test go on, so the value is returned even if the conversion
        // failed.
        CHECK(converter(row, *cell, value));
        return value;
    }
    // FAIL leaves the function, so the return after it only satisfies the compiler.
    FAIL("no such column");
    return {};
}

TEST_CASE("cells of every type are read correctly from the real sheets") {
    CHECK(Read<int32_t>("FtueNew", "text_id") == 1);
    CHECK(Read<std::string>("FtueNew", "text") == "There you are! Two lonely hangers. Drag one onto the other!");
    CHECK(Read<std::string>("SketchbookNew", "design_text") == "A snug waist, a skirt that dances. What a beginning!");
    CHECK(Read<ItemDepartmentType>("TasksNew", "dpt_id") == ItemDepartmentType::Outfit);
    CHECK(Read<ItemCollectionGroupType>("CalendarNew", "item_type", ZeroIfEmpty{}) ==
          ItemCollectionGroupType::RegularItems);
    CHECK(Read<ChallengeType>("DailyChallengeNew", "chall_id", StringEnumDisplayNameConverter{}) ==
          ChallengeType::SpawnItems);
    CHECK(Read<std::optional<int32_t>>("CalendarNew", "coins") == 50);
    // Read fails if no table has the column, so an empty result means that the cell was found and
    // converted to no value.
    CHECK(!Read<std::optional<int32_t>>("CalendarNew", "gems"));
    CHECK(Read<bool>("SketchbookNew", "tall_frame"));
    // Comparing the text checks the exact digits, including the last zero of "0.20" below.
    CHECK(Read<Decimal>("StoreNew", "usd_cost").Text() == "0.99");
    CHECK(Read<float>("FtueNew", "skip_recharge_gems", PercentageConverter{}) == 0.5f);
    CHECK(Read<Decimal>("StoreNew", "discount", PercentageConverter{}).Text() == "0.20");
    CHECK(Read<Int2>("FtueNew", "coordinates") == Int2{4, 3});
    CHECK(Read<std::vector<int32_t>>("AllCollectionsNew", "output_item_ids") == std::vector{10, 14});
    CHECK(Read<std::vector<std::string>>("SketchbookNew", "square_ids") ==
          std::vector<std::string>{"cherry_gingham", "sky_dots", "butter_floral"});
    // The converter gets the whole row besides the cell, so it can combine several columns. Here
    // the result is one pair, item 85 with amount 1.
    auto rewards = Read<std::vector<ItemIdAmount>>("TasksNew", "item_id_1", pairs<"item_id", "item_amount">);
    CHECK(rewards == std::vector<ItemIdAmount>{{85, 1}});
    auto needs = Read<std::vector<ItemRankAmount>>("TasksNew", "item_rank_1", pairs<"item_rank", "item_amount">);
    CHECK(needs == std::vector<ItemRankAmount>{{2, 1}});
}
