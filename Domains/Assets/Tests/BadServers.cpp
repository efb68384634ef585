/*
 * Runs the real game as a separate process against a local server that misbehaves in one way per
 * fault. Each fault is played twice with the same data folder: first with the spoilt answers, then
 * with good ones. The first run has to survive and log at most one line about missing pictures,
 * and the second has to end with none missing. Faults lists the cases, PlayThrough does both runs
 * for one of them, and the test case starts them all at once and checks their outcomes.
 */
#include "Domains/Assets/Tests/MadeZip.h"
#include "platform/network/Tests/LoopbackServer.h"
#include <cstdio>
#include <future>
#include <sys/wait.h>

using Visitor = LoopbackServer::Visitor;

namespace {

// The content that tools/serve.sh serves.
std::string Served(const Visitor& visitor) {
    std::string name, path = visitor.Path();
    for (size_t i = 0; i < path.size(); i++)
        if (path[i] == '%') name += char(std::stoi(path.substr(i + 1, 2), nullptr, 16)), i += 2;
        else name += path[i];
    // A file that doesn't exist gives an empty text, which the server then sends with status 200.
    return ReadFile(OTTILIE_SOURCE "/build/content/" + name).value_or("");
}

// Plays the whole game from a small installation. Returns the log's line about missing pictures, or why the game
// stopped.
std::string Play(const std::string& data, const std::string& address, const std::string& limits = "") {
    // The limits come first, so the shell passes them on to the game. The game reads its script
    // from the pipe, and 2>&1 adds its error output to the text that is read below.
    std::string command = limits + "echo serve 1 1 | " OTTILIE_PROGRAM " --play - --fast --data " + data +
                          " --content " + address + " 2>&1";
    FILE* program = popen(command.c_str(), "r");
    std::string all, missing;
    char line[10'000];
    while (std::fgets(line, sizeof line, program)) {
        all += line;
        if (std::string_view(line).contains("Missing")) missing += line;
    }
    // The status of a pipe is that of its last command, here the game. If it failed, the whole
    // output is returned, so the test shows why.
    return pclose(program) == 0 ? missing : "it stopped: " + all;
}

struct Fault {
    const char* Name;
    // A plain function pointer, so the lambdas in the list cannot capture anything.
    void (*Answer)(const Visitor&, std::string bytes);
    const char* Problem;                             // part of the line about missing pictures. Empty: none are missing
    std::string Path = "", Spoilt = "", Limits = ""; // the damaged files. Without a path, all except the list
};

std::vector<Fault> Faults() {
    // Sends damaged bytes in a flawless answer. The tag differs from the "good" one, so the
    // repaired file is recognizable as a new one.
    auto honest = [](const Visitor& v, std::string bytes) { v.Answer(bytes, "200 OK", "ETag: spoilt\r\n"); };
    return {
        {"it stops in the middle",
         [](const Visitor& v, std::string bytes) {
             // Counts over all requests of this play. The first 20 get their file, the later ones
             // no answer at all.
             static std::atomic<int> answers = 0;
             if (answers++ < 20) v.Answer(bytes);
         },
         "no data"},
        {"half a file",
         [](const Visitor& v, std::string bytes) {
             // Promises the whole length but sends only half of it, so 1000 bytes end after 500.
             v.Send("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(bytes.size()) + "\r\n\r\n" +
                    bytes.substr(0, bytes.size() / 2));
         },
         "partial"},
        {"another file of that size",
         [](const Visitor& v, std::string bytes) { v.Answer(std::string(bytes.size(), 'x')); }, "damaged"},
        {"garbage", [](const Visitor& v, std::string) { v.Send(std::string(2000, '\x7f')); }, "nsupported"},
        {"an error", [](const Visitor& v, std::string) { v.Answer("<html>", "500 Sorry"); }, "status 500"},
        {"one byte a second",
         [](const Visitor& v, std::string bytes) {
             // Announces the full size and then sends single bytes until Send fails.
             v.Send("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(bytes.size()) + "\r\n\r\n");
             while (v.Send("x")) std::this_thread::sleep_for(std::chrono::seconds(1));
         },
         "Timeout"},
        {"a single file is gone", [](const Visitor& v, std::string) { v.Answer("", "404 Not Found"); },
         "KB of pictures (piggy", "piggy"},
        {"a list of pictures that is none", [](const Visitor& v, std::string) { v.Answer("<html>Please log in"); }, "",
         "index.txt"},
        {"a zip that unpacks to far too much", honest, "po_bundle_1.zip (the zip unpacks to too much)",
         "po_bundle_1.zip", ZipBomb()},
        {"a zip that leads out of its folder", honest, "", "po_bundle_1.zip", MadeZip({{"../../../out.png", "out"}})},
        {"a full disk", [](const Visitor& v, std::string bytes) { v.Answer(bytes); }, "cannot write", "", "",
         "trap '' XFSZ; ulimit -f 700; "}, // no file over 350 KB
    };
}

struct Outcome {
    std::string Spoilt, Repaired;
    bool IsOutside = false;
};

// The handler reads isSpoilt while this function changes it, so it is atomic. The server stays the
// same for both runs, which keeps its address.
Outcome PlayThrough(const Fault& fault, const std::filesystem::path& data) {
    std::atomic<bool> isSpoilt = true;
    LoopbackServer server([&](const Visitor& visitor) {
        bool isMeant =
            fault.Path.empty() ? !visitor.Path().ends_with("index.txt") : visitor.Path().contains(fault.Path);
        // Replaces the content only if the fault brings its own. Otherwise Answer gets the real
        // file and spoils the transfer itself.
        auto bytes = isSpoilt && isMeant && !fault.Spoilt.empty() ? fault.Spoilt : Served(visitor);
        if (isSpoilt && isMeant) fault.Answer(visitor, std::move(bytes));
        else visitor.Answer(bytes, "200 OK", "ETag: good\r\n");
    });
    Outcome outcome{Play(data, server.Address(), fault.Limits)};
    // Looks one level above the data folder, where a picture that escaped from it could land. Each
    // play has a numbered folder of its own, so the others don't interfere.
    for (auto& file : std::filesystem::recursive_directory_iterator(data.parent_path()))
        outcome.IsOutside |= file.path().filename() == "out.png";
    isSpoilt = false;
    outcome.Repaired = Play(data, server.Address());
    return outcome;
}

} // namespace

TEST_CASE("whatever a content server does, the game goes on, logs missing pictures once and loads them later") {
    TestFolder folder;
    auto faults = Faults();
    std::vector<std::future<Outcome>> plays;
    // The number of plays so far names the folder, so fault 0 uses "0/data". Running them together
    // keeps the slow ones from adding up.
    for (auto& fault : faults)
        plays.push_back(
            std::async(std::launch::async, PlayThrough, fault, folder.Path / std::to_string(plays.size()) / "data"));
    for (size_t i = 0; i < faults.size(); i++) {
        CAPTURE(std::string(faults[i].Name));
        auto outcome = plays[i].get();
        CAPTURE(outcome.Spoilt);
        // An empty problem is contained in every text, so for these faults the count of lines
        // below is what shows that nothing is missing.
        CHECK(outcome.Spoilt.contains(faults[i].Problem));
        CHECK(std::ranges::count(outcome.Spoilt, '\n') == (*faults[i].Problem ? 1 : 0));
        CHECK(outcome.Repaired == "");
        CHECK(!outcome.IsOutside);
    }
    // The folder of the first fault was repaired above, so all pictures have to come from the disk
    // now.
    CHECK(Play(folder.Path / "0/data", "http://127.0.0.1:1") == ""); // without a server
}
