#include "platform/content/ContentStore.h"
#include "engine/core/Checksum.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/core/Tests/TestFolder.h"
#include "engine/core/Tests/Waiting.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Canvas.h"
#include "platform/network/Tests/LoopbackServer.h"

using Visitor = LoopbackServer::Visitor;

namespace {

const std::string Kit(30'000, 'p'), Story(20'000, 'o');

std::string List(const std::string& more = "") {
    std::string list = "page kit-0 8 4\npicture pill 0 0 0 4 4 40 20 0 0 0 0 0 0 0 0 1\npage story-0 8 4\n" + more;
    list += "file kit-0.half 30000 " + Checksum(Kit) + " Common\n";
    list += "file story-0.half 20000 " + Checksum(Story) + " Story,Common\n";
    list += "file story-0.full 90000 " + Checksum("") + " Story,Common\n";
    return list + "end " + Checksum(list) + "\n";
}

// A small installation: only the list of pictures, without the pictures.
struct Installation {
    TestFolder Folder;
    LogCatcher Said;
    std::filesystem::path Installed = Folder.Path / "installed";
    Installation() {
        Screen::Resize(540, 960);
        WriteFile(Installed / "index.txt", List());
        LoadPictures(Installed);
    }
    ~Installation() { LoadPictures(OTTILIE_SOURCE "/build/content/pictures"); }

    std::string Kept(const std::string& name) { return ReadFile(Folder.Path / "Content" / name).value_or(""); }
};

struct Started : ContentStore {
    Started(const std::string& address, const Installation& device) : ContentStore(address, device.Installed) {
        Start();
    }
    ~Started() { Dispose(); }
};

void Serve(const Visitor& visitor) {
    auto path = visitor.Path();
    if (path == "pictures/index.txt") visitor.Answer(List());
    else if (path == "pictures/kit-0.half") visitor.Answer(Kit);
    else if (path == "pictures/story-0.half") visitor.Answer(Story);
    else visitor.Answer("", "404 Not Found");
}

bool IsKit(const Visitor& visitor) { return visitor.Path().contains("kit-0"); }

void AwaitPage(const Page& page) { // waits at most half a minute
    for (int i = 0; page.IsOnItsWay && i < 30'000; ++i) PassTime();
    REQUIRE_FALSE(page.IsOnItsWay);
}

} // namespace

TEST_CASE("pictures are downloaded once, and the next start needs no server") {
    Installation device;
    int64_t last = 0, total = 0;
    {
        LoopbackServer server(Serve);
        Started content(server.Address(), device);
        CHECK(!Finished(content.Update()));
        CHECK(content.MissingBytes({"Common", "Story"}) == 50'000);
        auto same = content.Download({"Common"}, {}); // at the same time
        CHECK(Finished(
            content.Download({"Common", "Story"}, [&](int64_t now, int64_t all) { last = now, total = all; })));
        CHECK(total == 50'000);
        CHECK(last <= total);
        CHECK(Finished(same));
        CHECK(Finished(content.Download({"Common"}, {})));
        CHECK(server.Asked().size() == 3);
    }
    Started content("http://127.0.0.1:1", device);
    CHECK(content.MissingBytes({"Common"}) == 0);
    CHECK(device.Kept("kit-0.half") == Kit);
    CHECK(device.Said.Lines().empty());
}

TEST_CASE("a newer list of pictures takes effect at once and at later starts, a broken one never") {
    Installation device;
    std::string list = List("picture hat 0 0 0 2 2 2 2 0 0 0 0 0 0 0 0 1\n");
    LoopbackServer server([&](const Visitor& visitor) { visitor.Answer(list); });
    const Sprite* pill = FindPicture("pill");
    {
        Started content(server.Address(), device);
        CHECK(Finished(content.Update()));
        CHECK(FindPicture("hat"));
        CHECK(FindPicture("pill") == pill); // views that show it aren't affected
        for (auto broken :
             {list.substr(0, list.size() / 2), std::string("<html>Please log in</html>"), std::string()}) {
            list = broken;
            CHECK_THROWS_AS(Finished(content.Update()), FileError);
        }
    }
    LoadPictures(device.Installed);
    CHECK(!FindPicture("hat"));
    Started content("http://127.0.0.1:1", device);
    CHECK(FindPicture("hat"));
}

TEST_CASE("a list for newer versions of the game is refused") {
    Installation device;
    std::string list = "version 99\n" + List();
    list.resize(list.rfind("end "));
    LoopbackServer server([&](const Visitor& visitor) { visitor.Answer(list + "end " + Checksum(list) + "\n"); });
    Started content(server.Address(), device);
    CHECK_THROWS_AS(Finished(content.Update()), FileError);
}

TEST_CASE("pictures are deleted only if the newest list lacks them") {
    Installation device;
    WriteFile(device.Folder.Path / "Content/old-0.half", "old");
    {
        Started offline("http://127.0.0.1:1", device);
        offline.Clean();
        CHECK(device.Kept("old-0.half") == "old");
    }
    LoopbackServer server(Serve);
    Started content(server.Address(), device);
    CHECK(!Finished(content.Update()));
    CHECK(Finished(content.Download({"Common"}, {})));
    content.Clean();
    CHECK(device.Kept("old-0.half") == "");
    CHECK(device.Kept("kit-0.half") == Kit);
}

TEST_CASE("files that a server spoils are missing, others are downloaded, and a later start repairs everything") {
    struct Case {
        const char* Name;
        void (*Answer)(const Visitor&);
        const char* Problem;
    } cases[] = {
        {"half a file", [](const Visitor& v) { v.Send("HTTP/1.1 200 OK\r\nContent-Length: 30000\r\n\r\nhalf"); },
         "partial"},
        {"another file", [](const Visitor& v) { v.Answer(std::string(30'000, 'x')); }, "damaged"},
        {"an error page", [](const Visitor& v) { v.Answer("<html>", "500 Sorry"); }, "status 500"},
        {"garbage", [](const Visitor& v) { v.Send("\x01\x02\x03\r\n\r\n"); }, "nsupported"},
        {"far too much", [](const Visitor& v) { v.Answer(std::string(5'000'000, 'p')); }, ""},
        {"silence", [](const Visitor&) {}, "no data"},
        {"nothing of that name", [](const Visitor& v) { v.Answer("", "404 Not Found"); }, "status 404"},
    };
    for (auto& test : cases) {
        CAPTURE(test.Name);
        Installation device;
        bool spoilt = true;
        LoopbackServer server([&](const Visitor& v) { spoilt&& IsKit(v) ? test.Answer(v) : Serve(v); });
        {
            Started content(server.Address(), device);
            CHECK(!Finished(content.Download({"Common"}, {})));
            CHECK(content.Problem().starts_with("kit-0.half: "));
            CHECK(content.Problem().contains(test.Problem));
            CHECK(content.MissingBytes({"Common"}) == 30'000);
            CHECK(device.Kept("kit-0.half").empty());
            CHECK(device.Kept("story-0.half") == Story);
        }
        spoilt = false;
        Started content(server.Address(), device);
        CHECK(Finished(content.Download({"Common"}, {})));
        CHECK(device.Kept("kit-0.half") == Kit);
    }
}

TEST_CASE("downloads continue after a full disk, and replace a file that shrank") {
    Installation device;
    LoopbackServer server(Serve);
    {
        Started content(server.Address(), device);
        SmallDisk full(25'000);
        CHECK(!Finished(content.Download({"Common"}, {})));
        CHECK(content.Problem().contains("cannot write"));
        CHECK(device.Kept("story-0.half") == Story);
    }
    WriteFile(device.Folder.Path / "Content/story-0.half", "shrunk");
    Started content(server.Address(), device);
    CHECK(Finished(content.Download({"Common"}, {})));
    CHECK(device.Kept("story-0.half") == Story);
}

TEST_CASE("if a server sends one byte a second, the player waits some seconds, not minutes") {
    Installation device;
    LoopbackServer server([&](const Visitor& visitor) {
        visitor.Send("HTTP/1.1 200 OK\r\nContent-Length: 30000\r\n\r\n");
        while (visitor.Send("x")) std::this_thread::sleep_for(std::chrono::seconds(1));
    });
    Started content(server.Address(), device);
    double begun = Clocks::SinceBoot();
    CHECK(!Finished(content.Download({"Common"}, {})));
    CHECK(Clocks::SinceBoot() - begun < 15);
}

TEST_CASE("the address of a delivery service is a pattern, and values can't change its path") {
    ContentStore content("https://{0}.example/{1}/{2}/{3}?path={4}", {});
    CHECK(content.AddressOf("a b.zip", "dev", "b&c", "../{4}?") ==
          "https://ottilie.example/dev/b%26c/..%2F%7B4%7D%3F?path=a%20b.zip");
}

TEST_CASE("a missing page is downloaded when it is shown") {
    Installation device;
    LoopbackServer server(Serve);
    Started content(server.Address(), device);
    PageId page = FindPicture("pill")->Page;
    CHECK(PageAt(page).Take(1).W == 1); // transparent for now
    CHECK(PageAt(page).IsOnItsWay);
    AwaitPage(PageAt(page));
    CHECK(device.Kept("kit-0.half") == Kit);
    CHECK(device.Said.Lines().empty());
}

TEST_CASE("a picture that the server's older list lacks is downloaded when it is shown, and kept") {
    Installation device;
    std::string newer = "page new-0 8 4\npicture hat 0 0 0 4 4 40 20 0 0 0 0 0 0 0 0 1\nfile new-0.half 30000 ";
    WriteFile(device.Installed / "index.txt", List(newer + Checksum(Kit) + " Common\n"));
    LoadPictures(device.Installed);
    LoopbackServer server([](const Visitor& visitor) {
        if (visitor.Path().contains("new-0")) visitor.Answer(Kit);
        else Serve(visitor);
    });
    Started content(server.Address(), device);
    CHECK(Finished(content.Update()));
    auto& page = PageAt(FindPicture("hat")->Page);
    page.Take(1);
    AwaitPage(page);
    content.Clean();
    CHECK(device.Kept("new-0.half") == Kit);
}

TEST_CASE("a failed download of a shown picture is repeated, unless the server doesn't have it") {
    for (const char* answer : {"404 Not Found", "500 Sorry"}) {
        CAPTURE(std::string(answer));
        Installation device;
        LoopbackServer server([&](const Visitor& visitor) { visitor.Answer("", answer); });
        Started content(server.Address(), device);
        auto showAndWait = [&] {
            auto& page = PageAt(FindPicture("pill")->Page);
            page.Take(1);
            AwaitPage(page);
            return server.Asked().size();
        };
        auto asked = showAndWait();
        Loop::Frame(31);
        content.Tick(0);
        CHECK((showAndWait() > asked) == std::string_view(answer).starts_with("500"));
    }
}
