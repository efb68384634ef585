#include "platform/files/FirebaseStorageService.h"
#include "engine/core/Tests/Waiting.h"
#include "platform/network/Tests/LoopbackServer.h"

TEST_CASE("a file store needs a key, returns the files it has, and is asked again after an error") {
    std::atomic<int> stumbles = 1;
    LoopbackServer server([&](const LoopbackServer::Visitor& visitor) {
        if (!visitor.Request.contains("Authorization: Bearer key\r\n")) visitor.Answer("", "403 Forbidden");
        else if (visitor.Path() == "v0/b/looks/o/images%2Fset%201%2Fa.png?alt=json")
            visitor.Answer(
                R"({"name":"images/set 1/a.png","size":"5","generation":"7","updated":"2026-01-05T09:00:00Z"})");
        else if (!visitor.Path().contains("a.png")) visitor.Answer("", "404 Not Found");
        else if (stumbles-- > 0) visitor.Answer("", "503 Busy");
        else visitor.Answer("dress");
    });
    FirebaseStorageService store(server.Address(), "looks", [] { return std::string("key"); });
    float last = 0;
    auto files = Finished(store.BulkFetchAssets({"set 1/a.png", "b.png"}, [&](float part) { last = part; }));
    CHECK(files == std::map<std::string, std::string>{{"set 1/a.png", "dress"}});
    CHECK(last == 1);
    auto facts = Finished(store.BulkFetchAssetMetaData({"set 1/a.png", "b.png"}));
    REQUIRE(facts.size() == 1);
    CHECK(facts["set 1/a.png"].Size == "5");
    CHECK(facts["set 1/a.png"].Generation == "7");
    DownloadProgressInfo full;
    CHECK(Finished(store.FetchAssetWithProgressTracking("set 1/a.png", [&](auto& info) { full = info; })) == "dress");
    CHECK(full.Progress == 1);
    CHECK(full.TotalBytes == 5);
    FirebaseStorageService signedOut(server.Address(), "looks", [] { return std::string(); });
    CHECK(!Finished(signedOut.FetchAssetByURL("set 1/a.png")));
}
