/*
 * Tests the log's level filter, the priority queue and the environment of test builds. The log
 * test moves the minimum level between lines and compares what was caught; the queue is checked
 * first with a fixed order, then with 200 random rounds against a sorted vector.
 */
#include "Domains/Core/Tests/TestLog.h"
#include "Domains/Data/Core/EnvironmentUtils.h"
#include "Domains/Data/Core/PriorityQueue.h"

TEST_CASE("the log drops what is below the level of the settings, and follows them") {
    Services scope;
    TestLog test(scope);
    scope.Start();
    ILoggingService& log = *Services::All<ILoggingService>().back();
    log.Log("42", LoggingLogLevel::Warning, "Timer");
    log.Log("plain", LoggingLogLevel::Debug);
    // Counts from the next line on, because the service asks for the level each time: "hello" is
    // dropped and "Failed" passes.
    test.Lowest = LoggingLogLevel::Error;
    log.LogInfo("hello", "Boot");
    log.LogError("Failed", "Boot");
    test.Lowest = LoggingLogLevel::Critical;
    log.LogError("Failed again", "Boot");
    log.LogException(std::runtime_error("no such item"), "Board");
    CHECK(test.Caught.Lines() ==
          std::vector<std::string>{"warning [Timer] 42", "plain", "error [Boot] Failed", "error [Board] no such item"});
}

TEST_CASE("a priority queue keeps the order of arrival among equals") {
    using Popup = std::pair<int, char>;
    struct ByPriority {
        bool operator()(Popup a, Popup b) const { return a.first < b.first; }
    };
    PriorityQueue<Popup, ByPriority> queue;
    for (auto popup : {Popup{2, 'a'}, {1, 'b'}, {2, 'c'}, {9, 'x'}, {2, 'd'}, {1, 'e'}, {3, 'f'}}) queue.Enqueue(popup);
    queue.Remove({9, 'x'});
    // There was only one x, so this call finds nothing and must leave the queue as it is.
    queue.Remove({9, 'x'});
    CHECK(queue.CheckItemFor([](Popup p) { return p.second == 'f'; }));
    CHECK(queue.Where([](Popup p) { return p.first == 1; }).size() == 2);
    std::string order;
    while (queue.Count()) order += queue.Dequeue().second;
    // Priority 1 gives b and e, priority 2 gives a, c and d, and priority 3 gives f. Within a
    // priority the order is that of Enqueue.
    CHECK(order == "beacdf");
    CHECK_THROWS(queue.Dequeue());
}

TEST_CASE("taking an element out leaves the queue in order") {
    // The fixed seed makes a failure repeatable.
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
        // The values may contain duplicates, and just one of them may go. This comes before the
        // erase, which makes the iterator invalid.
        queue.Remove(*gone);
        expected.erase(gone);
        std::ranges::sort(expected);
        for (int value : expected) REQUIRE(queue.Dequeue() == value);
    }
}

TEST_CASE("test builds keep their files apart from a player's") {
    CHECK(EnvironmentUtils::GetEnvironmentType() == EnvironmentType::Development);
    CHECK(EnumTableOf<EnvironmentType>().ByValue(int(EnvironmentType::Development))->Display == "dev");
}
