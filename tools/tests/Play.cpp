/*
 * Tests the built game from outside: PlayLines hands a short script to a child process and returns
 * its exit status and printed text, which the cases compare with what a player of scripts should
 * see. Where a case needs more than the text, the two processes meet in a folder on disk: the test
 * claims it, puts a save there, or reads the pictures and saves that the game wrote. PlayLines
 * brings a new folder for each play, so plays share data only if a case passes its own --data.
 */
#include "Domains/Data/Player/GameState.h"
#include "Domains/Player/PersistentDataManager.h"
#include "Domains/Player/ProtectedSerializationService.h"
#include "engine/core/Tests/TestFolder.h"
#include <cstdio>
#include <sys/wait.h>

// Plays lines in the plain scene of tools/scenes/Counter.xml, in a process of its own.
struct Played {
    // The exit status: 0 for a play that went well, 1 for a script that failed, 2 for a game that
    // refused to start.
    int Status;
    std::string Text; // everything that it printed
};
// The options come after the standard ones, and cases rely on a later option replacing an earlier
// one: "--scene NoSuchScene" wins over "--scene Counter". The shell splits the text, so a value
// with spaces would need quotes.
static Played PlayLines(const std::string& lines, const std::string& options = "") {
    TestFolder folder;
    WriteFile(folder.Path / "script", lines);
    // The shell changes into the folder first, so "--data ." and a relative script name mean this
    // folder. Errors go into the same pipe as the normal output, because the cases look for both.
    std::string command = "cd " + folder.Path.string() +
                          " && " OTTILIE_PROGRAM " --play - --fast --scene Counter --data . " + options +
                          " < script 2>&1";
    FILE* program = popen(command.c_str(), "r");
    std::string text;
    // An int holds EOF apart from the byte 0xFF. Reading to the end before pclose also keeps the
    // game from blocking on a full pipe while the test waits for it.
    for (int c; (c = std::fgetc(program)) != EOF;) text += char(c);
    return {WEXITSTATUS(pclose(program)), text};
}

TEST_CASE("a failed play prints the line, the reason and what was on the screen") {
    struct {
        const char *Lines, *Place, *Reason;
    } cases[] = {
        {"# nothing yet\n\nsee taps 0\nsee tap 0", "-:4: see tap 0", "the screen doesn't show \"tap 0\""},
        {"tap nobody", "-:1: tap nobody", "no \"nobody\" can be seen"},
        {"tap covered", "-:1: tap covered", "canvas/cover covers canvas/covered"},
        {"tap note\nuntil note 0.5", "-:2: until note", "\"note\" did not appear"},
        {"gone note", "-:1: gone note", "\"note\" did not go away"},
        {"jump 3", "-:1: jump 3", "there is no command jump"},
        {"wait long", "-:1: wait long", "\"long\" is not a number"},
        {"wait nan", "-:1: wait nan", "\"nan\" is not a number"},
        {"wait", "-:1: wait", "something is missing"},
        {"wait 0 0", "-:1: wait 0 0", "\"0\" is not needed"},
        {"tap counter\nrestart\nsee taps 0", "-:3: see taps 0", "taps 1, away 0"},
    };
    for (auto& test : cases) {
        CAPTURE(test.Lines);
        Played played = PlayLines(test.Lines);
        CHECK(played.Status == 1);
        CAPTURE(played.Text);
        CHECK(("\n" + played.Text).contains("\n" + std::string(test.Place))); // below the log of the start
        CHECK(played.Text.contains(test.Reason));
        CHECK(played.Text.contains("canvas/counter  \"taps"));
    }
    // The script is read from a named file here, so the place begins with "script". The round with
    // N = 0 passes and the one with N = 1 fails, and the message shows the line with the value
    // filled in.
    Played repeated = PlayLines("until counter\neach N 0 | 1\nsee taps $N\nend", "--play script");
    CHECK(repeated.Text.contains("\nscript:3: see taps 1\n"));
}

// The test process itself plays the first game by claiming the folder before the second one
// starts.
TEST_CASE("a second game with the same data is refused") {
    TestFolder folder;
    ClaimDataFolder();
    Played played = PlayLines("", "--data " + folder.Path.string());
    CHECK(played.Status == 2);
    CHECK(played.Text.contains("another game is running"));
}

TEST_CASE("if its terminal is closed, the game saves and ends") {
    TestFolder folder;
    auto saved = (folder.Path / "game_dev").string();
    // The loop waits for the first save, or stops if the process is gone, which kill -0 only asks.
    // That save is removed before the hangup, so the file checked below must come from the ending
    // itself. The signal goes to timeout, which passes it on and returns the game's own status.
    auto command = "timeout 60 " OTTILIE_PROGRAM " --headless --data " + folder.Path.string() + " & until [ -e " +
                   saved + " ] || ! kill -0 $!; do sleep 0.1; done; rm " + saved + "; kill -HUP $!; wait $!";
    CHECK(std::system(command.c_str()) == 0);
    CHECK(std::filesystem::exists(saved));
}

// A null Place marks a script that must succeed. An expectation ends with the process: after
// restart or kill the same error must be expected again, and kill reports a missing error before
// the process goes.
TEST_CASE("an error of the game fails the play unless the script expects it in this process") {
    struct {
        const char *Lines, *Place, *Reason;
    } cases[] = {
        {"wait 1", "-:1: wait 1", "the game reported an error"},
        {"expect NoSuchScene\nwait 1", nullptr, nullptr},
        {"expect NoSuchScene\nexpect thunder\nwait 1", "-:3: wait 1", "there was no error \"thunder\""},
        {"expect thunder\nwait 1", "-:2: wait 1", "the game reported an error"},
        {"expect NoSuchScene\nrestart\nwait 1", "-:3: wait 1", "the game reported an error"},
        {"expect NoSuchScene\nkill\nexpect NoSuchScene\nwait 1", nullptr, nullptr},
        {"expect NoSuchScene\nexpect thunder\nkill", "-:3: kill", "there was no error \"thunder\""},
    };
    for (auto& test : cases) {
        CAPTURE(test.Lines);
        Played played = PlayLines(test.Lines, "--scene NoSuchScene");
        CAPTURE(played.Text);
        CHECK(played.Status == (test.Place ? 1 : 0));
        if (test.Place) CHECK(played.Text.contains("\n" + std::string(test.Place) + "\n  "));
        if (test.Place) CHECK(played.Text.contains(test.Reason));
    }
}

TEST_CASE("two fast plays give equal pictures") {
    TestFolder folder;
    std::string first = (folder.Path / "1.png").string(), second = (folder.Path / "2.png").string();
    // The paths are absolute because each play runs in a folder of its own.
    for (auto& file : {first, second})
        REQUIRE(PlayLines("tap counter\nmonkey 3\nshot " + file, "--size 300x500").Status == 0);
    // Two empty files would be equal too, so the size is checked first.
    CHECK(ReadFile(first)->size() > 100);
    CHECK(*ReadFile(first) == *ReadFile(second));
}

TEST_CASE("a fast play begins no earlier than the player's last save") {
    TestFolder folder;
    GameState state;
    // In milliseconds, this is 2027-01-15T08:00:00Z, the time that the first play must show. The
    // second play shows that --now wins even with a time before the save.
    state.UpdateTimeUtc = 1'800'000'000'000;
    {
        Services services;
        services.Add<ProtectedSerializationService, IAsyncSerializationService>();
        auto& files = services.Add<PersistentDataManager, IPersistentDataManager>();
        CHECK(files.SaveToAsyncOnExit(PlayerDataSaveLocations::Game, ToBytes(state)).Success);
    }
    std::string data = "--data " + folder.Path.string();
    CHECK(PlayLines("see 2027-01-15T08:00:00Z", data).Status == 0);
    CHECK(PlayLines("see 2026-05-06T07:08:00Z", data + " --now 2026-05-06T07:08Z").Status == 0);
}

// "--data" stands last on the command line, so it has no value at all, while "--data ''" passes an
// empty one.
TEST_CASE("wrong options are refused with a reason") {
    for (const char* options : {"--size 10x10", "--size wide", "--now yesterday", "--seed -1", "--unknown", "--data",
                                "--data ''", "--play /"}) {
        CAPTURE(options);
        Played played = PlayLines("", options);
        CHECK(played.Status == 2);
        CHECK(played.Text.contains("ottilie: "));
    }
}
