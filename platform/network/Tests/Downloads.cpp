/*
 * Tests retries, limits on simultaneous downloads and reuse of connections, with real requests to
 * a server on this device. The tests advance frames themselves, so long pauses pass quickly.
 */
#include "engine/core/Tests/Waiting.h"
#include "platform/network/HttpDownloadManager.h"
#include "platform/network/ManagedHttpClient.h"
#include "platform/network/NetworkResourceCoordinator.h"
#include "platform/network/Tests/LoopbackServer.h"

using Visitor = LoopbackServer::Visitor;
using Stats = NetworkResourceCoordinator::Stats;

TEST_CASE("a bad file doesn't stop others, but a server that keeps failing isn't asked for a while") {
    LoopbackServer server([&](const Visitor& v) {
        if (v.Path() == "good") v.Answer("dress");
        else v.Answer("", v.Path() == "gone" ? "404 Not Found" : "503 Busy");
    });
    HttpDownloadManager downloads;
    auto ask = [&](const char* file) {
        return Finished(downloads.DownloadWithRetry({.Url = server.Address() + file}));
    };
    // The good file in each round resets the count of failures, so five bad files never add up to
    // three in a row.
    for (int i = 0; i < 5; i++) {
        CHECK(ask("/gone").Status == 404);
        CHECK(ask("/bad").Status == 503);
        CHECK(ask("/good").Body == "dress");
    }
    // Each round makes 5 requests: one for the refused file, three attempts for the bad one and
    // one for the good one. That makes 25.
    CHECK(server.Asked().size() == 5 * (1 + 3 + 1));
    // Now three files fail in a row, which starts the pause.
    for (int i = 0; i < 3; i++) ask("/bad");
    auto asked = server.Asked().size();
    CHECK(ask("/good").Problem() == "status 503"); // the server isn't even asked
    CHECK(server.Asked().size() == asked);
    // These frames add up to 31 seconds, just beyond the pause of 30.
    for (int i = 0; i < 31 * 60; i++) engine::Loop::Frame(1 / 60.f);
    CHECK(ask("/good").IsGood());
}

TEST_CASE("a download that waits for another attempt blocks no other download") {
    LoopbackServer server([](const Visitor& v) { v.Answer("", "503 Busy"); });
    HttpDownloadManager downloads;
    auto& places = NetworkResourceCoordinator::Shared();
    auto task = downloads.DownloadWithRetry({.Url = server.Address()});
    // The task runs up to its first wait right away, so its place is already taken.
    CHECK(places.GetCurrentStats() == Stats{1, 0, 0});
    while (places.GetCurrentStats().Active) PassTime();
    // The place is free while the task still waits for its next attempt.
    CHECK(!task.Done());
    Finished(task);
    CHECK(server.Asked().size() == 3);
}

TEST_CASE("ten downloads run at a time: the next one waits or is refused, a small request isn't affected") {
    NetworkResourceCoordinator places;
    std::vector<NetworkResourceCoordinator::Permission> held;
    for (int i = 0; i < 10; i++) held.push_back(Finished(places.AcquireDownloadPermission()));
    // All ten places are held, so this gets nullptr after one second.
    CHECK(!Finished(places.AcquireDownloadPermission(1)));
    CHECK(Finished(places.AcquireMetadataPermission(1)));
    auto next = places.AcquireDownloadPermission(1);
    CHECK(places.GetCurrentStats() == Stats{10, 0, 1});
    // Dropping one permission makes room for the waiting download.
    held.pop_back();
    CHECK(Finished(next));
    // The finished task still holds its permission. Dropping it frees the place that the next line
    // takes.
    next = {};
    held.push_back(Finished(places.AcquireDownloadPermission()));
    auto batch = places.BeginBatchOperation();
    next = places.AcquireDownloadPermission(1);
    // About 3.3 seconds, well beyond the limit of one second, but the batch keeps the download
    // waiting.
    for (int i = 0; i < 200; i++) engine::Loop::Frame(1 / 60.f);
    CHECK(!next.Done());
    held.clear();
    CHECK(Finished(next));
}

TEST_CASE("connections are used again, and counted in statistics") {
    std::atomic<int> answers = 0;
    LoopbackServer server([&](const Visitor& v) {
        std::string body(1024, 'x'), head = "HTTP/1.1 200 OK\r\nContent-Length: 1024\r\n";
        v.Send(head + "\r\n" + body);
        char bytes[4096];
        // The visitor reads the second request from the same socket, so the server counts one
        // visit for two requests.
        if (recv(v.Socket, bytes, sizeof bytes, 0) > 0) answers++; // the client uses this connection again
        v.Send(head + "Connection: close\r\n\r\n" + body);
    });
    auto before = ManagedHttpClient::Shared().Metrics();
    HttpClient waits;
    CHECK(Finished(AskServer({.Url = server.Address()})).IsGood());
    CHECK(waits.Ask({.Url = server.Address()}).IsGood());
    // Nothing is expected to listen on this port, so the request fails without a status.
    CHECK(!waits.Ask({.Url = "http://127.0.0.1:1"}).IsGood());
    CHECK(answers == 1);
    CHECK(server.Asked().size() == 1);
    auto now = ManagedHttpClient::Shared().Metrics();
    CHECK(now.SuccessfulRequests == before.SuccessfulRequests + 2);
    CHECK(now.FailedRequests == before.FailedRequests + 1);
    // Two bodies of 1024 bytes. The failed request adds nothing.
    CHECK(now.TotalBytesDownloaded == before.TotalBytesDownloaded + 2048);
}
