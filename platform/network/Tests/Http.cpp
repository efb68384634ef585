/*
 * Tests requests from end to end against a small server on this device, whose answers each test
 * writes itself. They cover broken and unwanted answers, what is sent and received, progress and
 * cancelling, and the watch over the network. Replies come through AskServer, so they pass through
 * the shared client and its thread.
 */
#include "platform/network/Http.h"
#include "engine/core/Tests/Waiting.h"
#include "platform/network/HttpReachability.h"
#include "platform/network/Tests/LoopbackServer.h"

using Visitor = LoopbackServer::Visitor;

TEST_CASE("whatever a web server does, the reply says what happened") {
    struct Case {
        const char* Name;
        void (*Answer)(const Visitor&);
        int Status;
        const char* Body; // the expected body, or a part of the error
        // Small enough that the case with 1001 bytes goes just beyond it.
        int64_t MostBytes = 1000;
    } cases[] = {
        {"a page", [](const Visitor& v) { v.Answer("hello"); }, 200, "hello"},
        {"an error with a text", [](const Visitor& v) { v.Answer("no", "503 Busy"); }, 503, "no"},
        {"half a page", [](const Visitor& v) { v.Send("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf"); }, 0,
         "partial"},
        {"garbage", [](const Visitor& v) { v.Send(std::string(300, '\x7f')); }, 0, "nsupported"},
        {"nothing", [](const Visitor&) {}, 0, "no data"},
        {"too much", [](const Visitor& v) { v.Answer(std::string(1001, 'x')); }, 0, ""},
        {"elsewhere",
         [](const Visitor& v) {
             // The first request asks for "/a" and is sent on to "/there", so only a followed
             // redirect finds the page.
             if (v.Path() == "there") v.Answer("found");
             else v.Answer("", "302 Found", "Location: /there\r\n");
         },
         200, "found"},
        {"in circles", [](const Visitor& v) { v.Answer("", "302 Found", "Location: /a\r\n"); }, 0, "redirects"},
        {"out of the web", [](const Visitor& v) { v.Answer("", "302 Found", "Location: file:///etc/passwd\r\n"); }, 0,
         "rotocol"},
    };
    for (auto& test : cases) {
        CAPTURE(test.Name);
        LoopbackServer server(test.Answer);
        auto response = Finished(AskServer({.Url = server.Address() + "/a", .MostBytes = test.MostBytes}));
        CHECK(response.Status == test.Status);
        // Among these cases only 200 is good. Both 503 and the missing status 0 must count as
        // failures.
        CHECK(response.IsGood() == (test.Status == 200));
        CAPTURE(response.Error);
        // Without a status the body is empty, so the error is searched instead. The expected parts
        // are short, so the rest of curl's message may vary.
        CHECK((test.Status ? response.Body : response.Error).contains(test.Body));
    }
}

TEST_CASE("a request sends its method, headers and body, and the reply has the server's headers") {
    std::string asked;
    LoopbackServer server([&](const Visitor& visitor) {
        asked = visitor.Request;
        // The blanks around the value must be gone in the reply, and the name must be found in
        // lower case.
        visitor.Answer("", "204 No Content", "X-Fresh:  very \r\n");
    });
    HttpRequest request{server.Address() + "/a%20b", "PATCH", {"Authorization: Bearer key"}, "{\"a\":1}"};
    auto response = Finished(AskServer(request));
    CHECK(response.IsGood());
    CHECK(response.Header("x-fresh") == "very");
    // The address is sent as given, so "%20" isn't encoded a second time.
    CHECK(asked.starts_with("PATCH /a%20b HTTP/1.1"));
    CHECK(asked.contains("Authorization: Bearer key\r\n"));
    CHECK(asked.ends_with("\r\n\r\n{\"a\":1}"));
    // The slash stays because it is passed as kept, while the two bytes of "ü" become two codes.
    CHECK(PercentEncoded("a b/ü", "/") == "a%20b/%C3%BC");
}

TEST_CASE("a download reports its progress, and ends when its task is cancelled") {
    std::atomic<bool> cut = false;
    LoopbackServer server([&](const Visitor& visitor) {
        // This length stays below the default limit of 104,857,600 bytes, so only cancelling can
        // end the download early.
        visitor.Send("HTTP/1.1 200 OK\r\nContent-Length: 100000000\r\n\r\n");
        while (visitor.Send(std::string(5000, 'x'))) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        cut = true;
    });
    int64_t received = 0, expected = 0;
    // The callback runs within the task on this thread, so it can write to plain variables.
    auto task = AskServer({.Url = server.Address()}, [&](int64_t now, int64_t all) { received = now, expected = all; });
    while (received < 50'000) PassTime();
    CHECK(expected == 100'000'000);
    // Ending the task sets its stop sign. The network thread then closes the transfer, and the
    // server's next attempts to send fail.
    task.Cancel();
    for (int i = 0; i < 5000 && !cut; i++) PassTime();
    CHECK(cut);
}

TEST_CASE("the network is reachable as long as one server answers, with any status") {
    // Declared before the servers, because their handlers refer to these flags until the servers
    // are gone.
    std::atomic<bool> hears[2] = {true, true};
    auto answer = [](std::atomic<bool>& isHeard) {
        return [&isHeard](const Visitor& v) {
            // Without an answer the client gets no status, which counts as a silence.
            if (isHeard) v.Answer("", "404 Not Found");
        };
    };
    LoopbackServer servers[] = {LoopbackServer(answer(hears[0])), LoopbackServer(answer(hears[1]))};
    HttpReachability network({servers[0].Address(), servers[1].Address()});
    auto becomes = [&](ReachabilityStatus status) {
        // Gives up after 1000 frames, so a status that never comes fails the check instead of
        // hanging the test.
        for (int frame = 0; frame < 1000 && network.Status() != status; ++frame) {
            network.Tick(0);
            PassTime();
        }
        return network.Status() == status;
    };
    auto askFirst = [&] { return Finished(AskServer({.Url = servers[0].Address()})).Status; };
    CHECK(network.Status() == ReachabilityStatus::PendingVerification);
    CHECK(becomes(ReachabilityStatus::Verified));
    hears[0] = false;
    // This silence makes the next Tick ask both servers.
    CHECK(askFirst() == 0);
    // Waits through all 1000 frames: the second server still answers, so the status must not
    // change.
    CHECK_FALSE(becomes(ReachabilityStatus::Offline));
    hears[1] = false;
    CHECK(askFirst() == 0);
    CHECK(becomes(ReachabilityStatus::Offline));
    hears[1] = true;
    // While offline, the next round starts only after a pause of 10 seconds, so 11 are enough.
    Loop::Frame(11); // the next attempt is due
    CHECK(becomes(ReachabilityStatus::Verified));
    for (int frame = 0; frame < 300; ++frame) PassTime(); // waits for the last answer
}
