/*
 * Plays a script in the real game while a local server holds back the pictures of one sketchbook
 * page. The script saves the tree of the scene twice, before and after the pictures arrive. The
 * first file also releases the held answers, so the order doesn't depend on the speed of the
 * machine. Then the test compares the two trees.
 */
#include "engine/core/Files.h"
#include "engine/core/Tests/TestFolder.h"
#include "platform/network/Tests/LoopbackServer.h"

// Opens the last sketchbook before its pictures have arrived. They appear while the player looks at the page.
static const char* script = R"(load sketchbook.json
until taskBar
wait 2
closepopups
tap footer/sketchbook
until sketch72/ctaButton 30
wait 1
tree early.json
wait 3
tree late.json
)";

static std::string Decoded(std::string path) {
    // "%5B" becomes "[". The search goes on behind the new character, so a decoded percent sign
    // isn't decoded again.
    for (size_t at = 0; (at = path.find('%', at)) != path.npos; ++at)
        path.replace(at, 3, 1, char(std::stoi(path.substr(at + 1, 2), nullptr, 16)));
    return path;
}

TEST_CASE("server: a sketch that arrives late appears on the open page") {
    TestFolder folder;
    std::filesystem::path content = OTTILIE_SOURCE "/build/content", early = folder.Path / "early.json";
    std::filesystem::copy(OTTILIE_SOURCE "/Domains/Sketchbook/Tests/last-book.json", folder.Path / "sketchbook.json");
    WriteFile(folder.Path / "script", script);
    LoopbackServer server([&](const LoopbackServer::Visitor& visitor) {
        // Waits until the game has written the early tree. Stopping ends the wait if the game
        // quits before that.
        while (visitor.Path().contains("sketchbook-page-21") && !std::filesystem::exists(early) && !server.Stopping)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        auto file = ReadFile(content / Decoded(visitor.Path()));
        visitor.Answer(file.value_or(""), file ? "200 OK" : "404 Not Found");
    });
    // The game runs inside the test folder, so it finds the script there and leaves both trees
    // there.
    std::string command = "cd " + folder.Path.string() +
                          " && " OTTILIE_PROGRAM " --play script --headless --size 540x960 --data . --content " +
                          server.Address() + " >said 2>&1";
    int status = std::system(command.c_str());
    INFO(ReadFile(folder.Path / "said").value_or(""));
    CHECK(status == 0);
    auto shows = [&](const char* tree) { return ReadFile(folder.Path / tree).value_or("").contains("\"72\""); };
    CHECK(!shows("early.json"));
    CHECK(shows("late.json"));
}
