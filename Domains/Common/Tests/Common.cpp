/*
 * Tests the small helpers that other domains share: number and text formatting, enumeration names,
 * weighted draws, curved paths, configuration records, files and one-time flags. The cases are
 * independent of each other. Random results are checked by counts, sizes and end points, not by
 * exact values.
 */
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Common/FirstTimeBool.h"
#include "Domains/Data/Common/PathUtils.h"
#include "Domains/Data/Common/RecordValues.h"
#include "Domains/Data/Common/SerializationService.h"
#include "Domains/Data/Common/VisualToggleConfig.h"
#include "Domains/Data/Common/WeightedItem.h"
#include "Domains/Data/Common/WeightedNumberSequencer.h"
#include "Domains/Data/Core/CommonUtils.h"
#include "Domains/Data/Core/TextWidgetUtils.h"
#include "engine/core/Tests/TestFolder.h"

TEST_CASE("amounts fit into small places") {
    // Rounding can carry into the next unit: 999999 becomes 1M, not 1000K. Ties go to the even
    // digit, so 2500 gives 2K and 3500 gives 4K. INT32_MIN is included because its positive
    // counterpart does not fit into 32 bits.
    struct {
        int32_t Number, MaxDigits;
        const char* Text;
    } cases[] = {{0, 4, "0"},          {999, 4, "999"},         {1000, 4, "1K"},   {1234, 4, "1.23K"},
                 {12345, 4, "12.34K"}, {123456, 4, "123.5K"},   {999999, 4, "1M"}, {999499, 3, "999K"},
                 {2000000, 4, "2M"},   {-2500, 4, "-2.5K"},     {2500, 1, "2K"},   {3500, 1, "4K"},
                 {1234, 1, "1K"},      {INT32_MIN, 4, "-2.15B"}};
    for (auto& [number, digits, text] : cases) CHECK(CommonUtils::FormatValues(number, digits) == text);
}

TEST_CASE("blanks of any kind and number become one") {
    // The blank at the end is replaced too, not trimmed.
    CHECK(CommonUtils::ReplaceWhitespace("a  b\t\nc ", "_") == "a_b_c_");
}

// Bowler is 1 and Cloche is 9, which leaves a gap for testing numbers without a member, such as 5.
ENUM(Hat, Beret AS("the flat one"), Bowler, Cloche = 9)

TEST_CASE("members of an enumeration are found by their names") {
    using Hats = EnumUtils<Hat>;
    CHECK(Hats::GetDisplayName(Hat::Beret) == "the flat one");
    CHECK(Hats::GetDisplayName(Hat(5)) == "5");
    // Upper and lower case make no difference, and a number written as text is accepted as well.
    CHECK(Hats::GetEnumTypeForDisplayName("THE FLAT ONE") == Hat::Beret);
    CHECK(Hats::GetEnumTypeForDisplayName("bowler") == Hat::Bowler);
    CHECK(Hats::GetEnumTypeForDisplayName("9") == Hat::Cloche);
    // An unknown name gives the fallback passed as the second argument.
    CHECK(Hats::GetEnumTypeForDisplayName("fez", Hat::Bowler) == Hat::Bowler);
    CHECK(Hats::GetEnumValuesContainingString("E") == std::vector{Hat::Beret, Hat::Bowler, Hat::Cloche});
    CHECK(Hats::GetEnumValuesContainingString("OW") == std::vector{Hat::Bowler});
}

TEST_CASE("heavier items are drawn more often, and weight 0 never") {
    std::vector<WeightedItem<char>> items = {{'a', 3}, {'-', 0}, {'b', 1}};
    std::map<char, int> counts;
    for (char c : GetMultipleRandomWeightedItems(items, 4000)) ++counts[c];
    CHECK(counts['-'] == 0);
    // Weights 3 and 1 share 4000 draws as about 3000 and 1000. The tolerance of roughly 300 is
    // more than ten times the standard deviation of about 27, so chance hardly ever fails this
    // check.
    CHECK(counts['a'] == doctest::Approx(3000).epsilon(0.1));
    CHECK(items[0].Item == 'a'); // the list keeps its order
    // An empty list has nothing to draw, which is reported as a null pointer.
    CHECK(GetRandomWeightedResult(std::vector<WeightedItem<char>>()) == nullptr);
}

TEST_CASE("a sequence holds each number as often as it should, without long streaks") {
    WeightedNumberSequencer sequence(20, {{1, 12}, {2, 8}}, 5);
    std::vector<int32_t> numbers(sequence.Numbers().begin(), sequence.Numbers().end());
    CHECK(std::ranges::count(numbers, 1) == 12);
    CHECK(numbers.size() == 20);
    // With false the numbers come out in the order in which they were given. A fourth Dequeue()
    // then finds nothing.
    WeightedNumberSequencer kept({7, 7, 9}, false);
    for (auto expected : {7, 7, 9}) CHECK(kept.Dequeue() == expected);
    CHECK(!kept.Dequeue());
    // A streak cannot be avoided with a single number, yet the sequence must still be complete.
    CHECK(WeightedNumberSequencer(10, {{1, 10}}, 5).Count() == 10);
    // The weights are exact counts, so 4 of them cannot fill 5 places.
    CHECK_THROWS_WITH(WeightedNumberSequencer(5, {{1, 4}}, 5), "Sum of weights (4) must equal sequence length (5)");
}

TEST_CASE("a curved path ends where it should") {
    PathSettings settings;
    // One waypoint is the end alone, two are the start and the end, and seven have a curve between
    // them.
    for (int32_t count : {1, 2, 7}) {
        settings.NumWaypoints = count;
        auto path = PathUtils::GenerateRandomCurvedPath({0, 0}, {10, 0}, settings);
        CHECK(path.size() == size_t(count));
        CHECK(path.back() == Vec2{10, 0});
        // The first point lies at 1 % of the curve, near the start but not on it.
        if (count > 1) CHECK(path.front().X < 1);
    }
    // Start and end coincide, so there is no direction to follow. The settings still ask for 7
    // points from the last round.
    CHECK(PathUtils::GenerateRandomCurvedPath({3, 3}, {3, 3}, settings).size() == 7);
    // Halves go to the even number: 2.5 to 2 and -3.5 to -4.
    CHECK(Int2::Nearest({2.5f, -3.5f}) == Int2{2, -4});
    CHECK(Int2::Floored({-2.5f, 2.9f}) == Int2{-3, 2});
    // NAN and numbers that are too large both end at the same fixed value, even though 1e30 is
    // positive.
    CHECK(Int2::Floored({NAN, 1e30f}) == Int2{-1'000'000, -1'000'000});
}

TEST_CASE("a configuration record is made of single values") {
    auto values = ToRecordValues(VisualToggleConfig{{0.5f, Ease::OutBack}, {}, 2});
    CHECK(values["OnConfig"] == R"({"Duration":0.5,"Ease":)" + std::to_string(int(Ease::OutBack)) + "}");
    // One value is made unreadable and another is removed. The record is read all the same, with a
    // single fault between the two.
    values["ScaleFactor"] = "three";
    values.erase("OffConfig");
    std::vector<std::string> faults;
    auto read = FromRecordValues<VisualToggleConfig>([&](auto name) { return values[std::string(name)]; }, faults);
    CHECK(read.OnConfig.Ease == Ease::OutBack);
    CHECK(read.ScaleFactor == 0);
    CHECK(faults.size() == 1);
}

TEST_CASE("plain files and one-time flags of this device") {
    TestFolder folder;
    for (auto type : {SerializationType::Binary, SerializationType::Json}) {
        CHECK(SerializationService::SaveToFile(DurationEasePair{2}, "tune", type));
        CHECK(SerializationService::LoadFromFile<DurationEasePair>("tune", type)->Duration == 2);
        SerializationService::DeleteFile("tune", type);
        CHECK(!SerializationService::LoadFromFile<DurationEasePair>("tune", type));
    }
    CHECK_THROWS(GetSerializer(SerializationType(7)));
    FirstTimeBool played("first_play_btn");
    CHECK_FALSE(played.Active());
    played.Completed();
    // A second object with the same name sees the flag, so the state belongs to the name and not
    // to the object.
    CHECK(FirstTimeBool("first_play_btn").Active());
}

TEST_CASE("letters of a line are estimated from its width") {
    CHECK(TextWidgetUtils::EstimateMaxCharsPerLine(300, 50) == 10);
    // At least one letter is promised, even if the line is narrower than a letter or the size is
    // 0.
    CHECK(TextWidgetUtils::EstimateMaxCharsPerLine(20, 50) == 1);
    CHECK(TextWidgetUtils::EstimateMaxCharsPerLine(300, 0) == 1);
}
