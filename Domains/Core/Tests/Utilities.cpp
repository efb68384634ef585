/*
 * Tests the small helpers that the rest of the game builds on: logging, the priority queue, random
 * numbers, comparison of documents, text, colours and file loading. The tests share no state of
 * their own, and many are tables of inputs with the expected result beside each one. Where chance
 * is involved, the test fixes the seed or draws often enough that a failure by accident is
 * practically impossible.
 */
#include "Domains/Core/LoggingService.h"
#include "Domains/Data/Core/ColorUtils.h"
#include "Domains/Data/Core/DictionaryUtils.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/EnvironmentUtils.h"
#include "Domains/Data/Core/PriorityQueue.h"
#include "Domains/Data/Core/ResourceLoadingUtils.h"
#include "Domains/Data/Core/StringUtils.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/core/Tests/TestFolder.h"

TEST_CASE("the log drops lines below the lowest level, which may change") {
    // The settings are read at each call, not copied at the start, so the changes to Lowest
    // further down take effect at once.
    struct : ILogSettingsProvider {
        LoggingLogLevel Lowest = LoggingLogLevel::Debug;
        LoggingLogLevel MinimumLogLevel() const override { return Lowest; }
    } settings;
    Services scope;
    scope.Offer<ILogSettingsProvider>(settings);
    ILoggingService& log = scope.Add<LoggingService>();
    scope.Start();
    LogCatcher caught;
    log.Log(42, LoggingLogLevel::Warning, "Timer");
    log.Log("plain", LoggingLogLevel::Debug);
    // A value outside the enum gives no line at all, even while the lowest level is Debug.
    log.Log("no such level", LoggingLogLevel(7), "Timer");
    settings.Lowest = LoggingLogLevel::Error;
    log.LogInfo("hello", "Boot");
    log.LogError("Failed", "Boot");
    settings.Lowest = LoggingLogLevel::Critical;
    log.LogError("Failed again", "Boot");
    // An exception is still logged when the lowest level is Critical, although its line is
    // labelled as an error.
    log.LogException(std::runtime_error("no such item"), "Board");
    CHECK(caught.Lines() ==
          std::vector<std::string>{"warning [Timer] 42", "plain", "error [Boot] Failed", "error [Board] no such item"});
}

TEST_CASE("a priority queue keeps the order of arrival among equals") {
    using Popup = std::pair<int, char>;
    // Compares the number only, so popups with the same number count as equal and the letter shows
    // which of them came first.
    struct ByPriority {
        bool operator()(Popup a, Popup b) const { return a.first < b.first; }
    };
    PriorityQueue<Popup, ByPriority> queue;
    for (auto popup : {Popup{2, 'a'}, {1, 'b'}, {2, 'c'}, {9, 'x'}, {2, 'd'}, {1, 'e'}, {3, 'f'}}) queue.Enqueue(popup);
    queue.Remove({9, 'x'});
    // Removing an element that is no longer there has no effect.
    queue.Remove({9, 'x'});
    CHECK(queue.CheckItemFor([](Popup p) { return p.second == 'f'; }));
    CHECK(queue.Where([](Popup p) { return p.first == 1; }).size() == 2);
    std::string order;
    while (queue.Count()) order += queue.Dequeue().second;
    // The lowest number leaves first: b and e with 1, then a, c and d with 2 in the order they
    // came, then f with 3.
    CHECK(order == "beacdf");
    CHECK_THROWS(queue.Dequeue());
}

TEST_CASE("taking an element out leaves the queue in order") {
    // The fixed seed repeats the same 200 rounds in every run, so a failure can be reproduced.
    Random random(7);
    for (int round = 0; round < 200; ++round) {
        PriorityQueue<int> queue;
        std::vector<int> expected;
        for (int i = 0; i < 12; ++i) {
            int value = random.Next(100);
            queue.Enqueue(value);
            expected.push_back(value);
        }
        auto gone = expected.begin() + random.Next(12);
        // Values may occur twice, and only one of them may go. The queue is changed first because
        // erase makes the iterator gone invalid.
        queue.Remove(*gone);
        expected.erase(gone);
        std::ranges::sort(expected);
        for (int value : expected) REQUIRE(queue.Dequeue() == value);
    }
}

TEST_CASE("test builds use other files than players' builds") {
    CHECK(EnvironmentUtils::GetEnvironmentType() == EnvironmentType::Development);
    CHECK(EnumTableOf<EnvironmentType>().ByValue(int(EnvironmentType::Development))->Display == "dev");
}

TEST_CASE("shared random numbers stay in their range and get a new seed after 10,000") {
    int seen[5] = {}, before = RandomUtils::GetUsageCount();
    for (int i = 0; i < 10'000; ++i) ++seen[RandomUtils::Next(5)];
    // 10,000 numbers over 5 values give about 2000 each. The tolerance is about 300, while chance
    // alone typically moves a count by about 40.
    for (int count : seen) CHECK(count == doctest::Approx(2000).epsilon(0.15));
    // The counter is back at its old value after 10,000 numbers, so it has wrapped around exactly
    // once. This has to be checked before the calls below, which may draw more numbers.
    CHECK(RandomUtils::GetUsageCount() == before);
    CHECK(RandomUtils::Next(3, 3) == 3);
    CHECK_THROWS(RandomUtils::Next(-1));

    Random own(1);
    CHECK(RandomUtils::RandomString(own, 6).find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789") ==
          std::string::npos);
    // Probabilities at or beyond the ends are allowed: 1 gives true and a negative one false.
    CHECK(RandomUtils::RandomBool(own, 1));
    CHECK(!RandomUtils::RandomBool(own, -1));
}

TEST_CASE("a shuffle loses no element and can produce every order") {
    std::set<std::vector<int>> orders;
    for (int i = 0; i < 300; ++i) orders.insert(EnumerableExtensions::Shuffle(std::vector{1, 2, 3, 3}));
    // Four elements with one pair of equals have 4! / 2 = 12 different orders. A shuffle that lost
    // or changed an element would add a further entry to the set.
    CHECK(orders.size() == 12);
    CHECK(EnumerableExtensions::RandomItem(std::set{7}) == 7);
    CHECK_THROWS(EnumerableExtensions::RandomItem(std::vector<int>{}));
    // Each pair is a value and how often it occurs: 3 three times, 1 once.
    CHECK(EnumerableExtensions::MapToFrequencyDictionary(std::vector{3, 1, 3, 3}) ==
          std::vector<std::pair<int, int>>{{3, 3}, {1, 1}});
}

TEST_CASE("documents are equal if their values are") {
    // The order of keys doesn't matter but the order in an array does. Numbers may differ by
    // 0.00001, yet 0.00002 is too much in the second case. A key with null is not the same as a
    // missing key, and text never equals a number.
    const std::tuple<const char*, const char*, bool> cases[] = {
        {R"({"a":1,"b":[1,{"c":"x"}]})", R"({"b":[1,{"c":"x"}],"a":1.00001})", true},
        {R"({"a":0.30004})", R"({"a":0.30006})", false},
        {"[1,2]", "[2,1]", false},
        {R"({"a":1})", R"({"a":1,"b":null})", false},
        {R"({"a":"1"})", R"({"a":1})", false},
    };
    for (auto& [a, b, same] : cases) {
        CAPTURE(b);
        CHECK(DictionaryUtils::DeepEquals(JsonDocument(a).Root(), JsonDocument(b).Root()) == same);
    }
}

TEST_CASE("names are split into words, and words into lines") {
    // A run of capitals stays together, except that its last one starts the next word if a small
    // letter follows: URLParser becomes URL Parser.
    const std::pair<const char*, const char*> names[] = {{"HandlePurchaseFailed", "Handle Purchase Failed"},
                                                         {"myURLParser", "my URL Parser"},
                                                         {"IAPError", "IAP Error"},
                                                         {"Two Words", "Two Words"},
                                                         {"URL", "URL"},
                                                         {"small", "small"}};
    for (auto& [name, words] : names) CHECK(StringUtils::BreakCamelCase(name) == words);

    // Filling the first line would give "aaaa bbbb" and leave "cccc" alone, so the break comes
    // earlier here. A word longer than the width stays whole, and a width of 0 changes nothing. "é
    // é é" has 5 characters but 8 bytes, so the width must count characters.
    const std::tuple<const char*, int, const char*> texts[] = {{"aaaa bbbb cccc", 10, "aaaa\nbbbb cccc"},
                                                               {"aaa bbb  ccc ddd", 10, "aaa bbb\nccc ddd"},
                                                               {"exceptionally", 10, "exceptionally"},
                                                               {"an exceptionally", 10, "an\nexceptionally"},
                                                               {"é é é", 5, "é é é"},
                                                               {"as it is", 0, "as it is"}};
    for (auto& [text, width, lines] : texts) CHECK(StringUtils::OptimizeTextWrapping(text, width) == lines);
}

TEST_CASE("colours of offers start with a number sign") {
    CHECK(ColorUtils::ParseColor("#ff8000") == Color{255, 128, 0, 255});
    // With two signs, each digit stands for a doubled one: f is ff = 255, 8 is 88 = 136 and c is
    // cc = 204, the last being the opacity.
    CHECK(ColorUtils::ParseColor("##f80c") == Color{255, 136, 0, 204});
    // One sign needs exactly six digits, so eight digits with opacity are refused as well.
    for (auto* text : {"", "ff8000", "#ff8000ff", "#ff800", "#gg8000", "#"}) CHECK(!ColorUtils::ParseColor(text));
}

TEST_CASE("the game's files are read by folder") {
    TestFolder folder;
    auto before = ContentFolders::Set({folder.Path});
    WriteFile(folder.Path / "fonts/Bold.txt", "b");
    WriteFile(folder.Path / "fonts/Regular.txt", "r");
    auto one = ResourceLoadingUtils::LoadResourceAsync("fonts/Bold.txt");
    auto none = ResourceLoadingUtils::LoadResourceAsync("fonts/Italic.txt");
    auto all = ResourceLoadingUtils::MapAndLoadResourcesAsync("fonts");
    auto byNumber = ResourceLoadingUtils::MapAndLoadResourcesAsync<int32_t>("fonts");
    while (!one.Done() || !all.Done() || !byNumber.Done()) RunFrames(1);
    // The test's folder stays in place until the loads awaited above are done, and then the old
    // folders come back for later tests.
    ContentFolders::Set(before);
    CHECK(*one.State()->Value == "b");
    CHECK(!*none.State()->Value);
    // The keys are file names without folder and extension.
    CHECK(*all.State()->Value == std::map<std::string, std::string>{{"Bold", "b"}, {"Regular", "r"}});
    // The letters in the files are no numbers. The error is kept in the finished task and thrown
    // only when asked for.
    CHECK_THROWS(byNumber.State()->Rethrow());
}
