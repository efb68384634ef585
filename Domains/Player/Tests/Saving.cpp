#include "Domains/Data/Player/SavedPart.h"
#include "Domains/Data/Player/Visits.h"
#include "Domains/Player/Tests/Studio.h"
#include "engine/core/Log.h"
#include "engine/core/ProtectedFile.h"
#include "engine/core/Tests/TestFolder.h"

#include <csignal>
#include <fstream>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

static const char* const File = "game_dev";

TEST_CASE("a new player gets the first coins, and everything is there at the next start") {
    TestFolder folder;
    {
        Studio first;
        CHECK(first.Player.IsFirstSession());
        CHECK(first.Money.Coins() == 100);
        first.Money.Earn(23);
        first.Player.CompleteByKey("first_episode_complete");
        first.Quit();
    }
    Studio second;
    CHECK_FALSE(second.Player.IsFirstSession());
    CHECK(second.Money.Coins() == 123);
    CHECK(second.Player.IsCompletedKey("first_episode_complete"));
}

struct LastVisit : Service, SavedPart<VisitsSaveData> {
    using SavedPart::_saved;
};

TEST_CASE("a feature's own record comes back from file and cloud, even after an older game has saved") {
    TestFolder folder;
    auto replaceVisit = [](int64_t time) {
        Services feature;
        auto& visit = feature.Add<LastVisit, ISavedPart>();
        feature.Start();
        Studio game;
        std::swap(visit._saved.Last, time);
        game.Quit();
        return time;
    };
    CHECK(replaceVisit(3) == 0);
    Studio().Quit();
    CHECK(replaceVisit(4) == 3);
    DeleteFile(folder.Path / File);
    CHECK(replaceVisit(5) == 4);

    SavedParts newer{{"visits", R"({"Last":7,"Seen":1})"}}, after = newer;
    LastVisit older;
    older.LoadPart(after);
    older.SavePart(after);
    CHECK(after == newer);
}

TEST_CASE("changes are saved automatically, but not during the splash or while saving is locked") {
    TestFolder folder;
    Studio game;
    auto written = [&] {
        game.Play(2);
        game.Await(game.Files.SaveToFileAsync("", "last")); // ends after all waiting writes
        return std::filesystem::exists(folder.Path / File);
    };
    game.Scene.SetCurrentScene(SceneType::SplashScreen);
    game.Money.Earn(1);
    CHECK_FALSE(written());
    game.Saves.ToggleSaveLock(true);
    game.Scene.SetCurrentScene(SceneType::BoardScene);
    game.Life.ApplicationPause(true);
    CHECK_FALSE(written());
    game.Saves.ToggleSaveLock(false); // the request from the splash is still waiting
    CHECK(written());
}

TEST_CASE("the most urgent request decides how long after the last save the next one starts") {
    struct Saver : Service, IPlayerStateSaver {
        int Count = 0;
        bool SaveProgress(bool) override { return ++Count; }
        Task<bool> SaveNow() override { co_return SaveProgress(true); }
        void ChangeUnplayed(const std::function<void()>&) override {}
    };
    Services scope;
    auto& saver = scope.Add<Saver, IPlayerStateSaver>();
    auto& saves = scope.Add<PlayerSaveManager, IPlayerSaveManager>();
    scope.Start();
    auto countAfter = [&](float seconds) {
        for (int i = 0; i < int(seconds * 10 + 0.5f); ++i) Loop::Frame(0.1f);
        return saver.Count;
    };
    saves.SaveProgress(SavePriority::Low, "first of the run", true);
    CHECK(countAfter(0.1f) == 1);
    saves.SaveProgress(SavePriority::Low, "item stored", true);
    saves.SaveProgress(SavePriority::Medium, "item stored", true);
    CHECK(countAfter(4.5f) == 1);
    CHECK(countAfter(1) == 2);
    saves.SaveProgress(SavePriority::Low, "item stored", true);
    CHECK(countAfter(9) == 2);
    saves.SaveProgress(SavePriority::High, "bought", true);
    CHECK(countAfter(0.1f) == 3);
    CHECK(countAfter(20) == 3);
}

TEST_CASE("if the saved game is unreadable, the log says why, the previous copy is loaded, and the bad file is kept") {
    auto damage = [](const std::filesystem::path& file) {
        std::fstream stream(file, std::ios::binary | std::ios::in | std::ios::out);
        stream.seekp(60) << "???";
    };
    auto newer = [](const std::filesystem::path&) {
        auto bytes = ToBytes(GameState());
        ++bytes[0]; // one member more than this game knows
        ProtectedFile(File).Write(bytes);
    };
    auto empty = [](const std::filesystem::path& file) { std::filesystem::resize_file(file, 0); };
    const std::pair<std::function<void(const std::filesystem::path&)>, std::string> cases[] = {
        {damage, "damaged"}, {newer, "GameState has 18 members, the data has 19"}, {empty, "it is empty"}};
    for (auto& [harm, words] : cases) {
        CAPTURE(words);
        TestFolder folder;
        {
            Studio game;
            game.Money.Earn(1);
            CHECK(game.Save());
            game.Money.Earn(1);
            CHECK(game.Save());
        }
        std::filesystem::remove(folder.Path / "cloud-copy");
        harm(folder.Path / File);
        auto bad = ReadFile(folder.Path / File);
        LogCatcher log;
        Studio again;
        CHECK(again.Money.Coins() >= 101);
        CHECK(log.Count(words));
        CHECK(again.Save());
        CHECK(ReadFile(folder.Path / (std::string(File) + ".unreadable-1")) == bad);
    }
}

TEST_CASE("a full disk is reported, and the game is saved once there is room again") {
    TestFolder folder;
    Studio game;
    CHECK(game.Save());
    game.Money.Earn(50);
    {
        LogCatcher log;
        SmallDisk disk(100);
        CHECK_FALSE(game.Save());
        CHECK(log.Count("File too large"));
    }
    game.Play(11);
    game.Await(game.Files.SaveToFileAsync("", "last"));
    CHECK(LoadRecordFrom<GameState>(game.Data, "game")->UserBalance.CurrenciesBalance[CurrencyType::Coins] == 150);
}

TEST_CASE("a hanging disk doesn't stop the game, and the newest state is saved later") {
    TestFolder folder;
    Studio game;
    ProtectedSerializationService files(std::chrono::milliseconds(50));
    auto pipe = folder.Path / "slow.new"; // writing into a pipe waits for a reader
    REQUIRE(mkfifo(pipe.c_str(), 0600) == 0);
    LogCatcher log;
    auto first = files.SaveToFileAsync("old", "slow");
    game.Await(first);
    CHECK(first.State()->Value->Error == "Save operation timed out after 50ms");
    CHECK(log.Count("Save operation timed out for file: slow"));

    files.SaveToFileAsync("new", "slow").Forget();
    std::ifstream(pipe).get();
    std::string found;
    for (int i = 0; i < 5000 && found.empty(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1)); // writing needs no frames of the game
        ProtectedFile("slow").Read([&](auto& bytes) { found = bytes; });
    }
    CHECK(found == "new");
}

TEST_CASE("the last save of a run knows that it was written, whichever thread did it") {
    TestFolder folder;
    ProtectedSerializationService files;
    for (int i = 0; i < 50; ++i) {
        files.SaveToFileAsync("old", "state").Forget();
        REQUIRE(files.SaveToFileAsyncOnExit(std::to_string(i), "state").Success);
        ProtectedFile("state").Read([&](auto& bytes) { CHECK(bytes == std::to_string(i)); });
    }
}

// ---- killed games

// Continues the saved game and reports the coins of each finished save, until the process is killed.
[[noreturn]] static void SaveForEver(int pipe) {
    Studio game;
    for (;;) {
        game.Money.Earn(1);
        uint32_t coins = game.Money.Coins();
        if (!game.Save() || write(pipe, &coins, sizeof coins) != sizeof coins) _exit(1);
    }
}

static uint32_t KillOneGame(uint32_t microseconds) {
    int ends[2];
    REQUIRE(pipe(ends) == 0);
    auto child = fork();
    if (child == 0) SaveForEver(ends[1]);
    close(ends[1]);
    uint32_t last = 0, coins;
    REQUIRE(read(ends[0], &last, sizeof last) == sizeof last); // the game has started
    usleep(microseconds);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    while (read(ends[0], &coins, sizeof coins) == sizeof coins) last = coins;
    close(ends[0]);
    return last;
}

// Runs in its own process, because a fork doesn't copy other threads.
TEST_CASE("killed games" * doctest::skip()) {
    TestFolder folder;
    LogCatcher log;
    Random random(7);
    auto kills = std::getenv("KILLS");
    REQUIRE(kills);
    for (int i = 0; i < std::atoi(kills); ++i) {
        auto reported = KillOneGame(uint32_t(random.Next(4000)));
        std::optional<GameState> found;
        ProtectedFile(File).Read([&](const std::string& bytes) { found = FromBytes<GameState>(bytes); });
        REQUIRE(found);
        REQUIRE(found->UserBalance.CurrenciesBalance[CurrencyType::Coins] >= reported);
    }
    CHECK(!log.Count("unreadable"));
}

static bool SurvivesKills(int kills) {
    auto self = std::filesystem::read_symlink("/proc/self/exe").string();
    auto run = "KILLS=" + std::to_string(kills) + " '" + self + "' --no-skip --test-case='killed games' >/dev/null";
    return std::system(run.c_str()) == 0;
}

TEST_CASE("a game killed at any moment finds its last reported save or a newer one") { CHECK(SurvivesKills(100)); }

TEST_CASE("a game killed thousands of times loses nothing" * doctest::test_suite("long") * doctest::skip()) {
    CHECK(SurvivesKills(5000));
}
