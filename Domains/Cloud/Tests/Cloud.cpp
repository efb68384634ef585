// Tests the saved game and the events in the cloud with the real service.
#include "Domains/Cloud/FirebaseService.h"
#include "Domains/Cloud/Tests/BadLine.h"
#include "Domains/Cloud/Tests/Device.h"

#include <deque>
#include <sstream>

TEST_CASE("cloud: the account alone brings the whole game back") {
    Device phone;
    CHECK(phone.Play(Server().Address(), 23) == 123);
    phone.LoseAllButAccount();
    CHECK(phone.Play(Server().Address()) == 123);
}

TEST_CASE("cloud: if two devices were played apart, the later game wins and the other one is kept") {
    Device phone, tablet;
    phone.Play(Server().Address(), 1);
    tablet.TakeAccountOf(phone);
    CHECK(tablet.Play(Server().Address(), 10) == 111); // continues the phone's game
    CHECK(phone.Play(Nowhere, 100) == 201);            // without network, so it continues its own game
    CHECK(phone.Play(Server().Address()) == 201);
    CHECK(phone.ReplacedCoins() == 111);

    CHECK(phone.Play(Nowhere, 1000) == 1201);
    CHECK(tablet.Play(Server().Address(), 5) == 206);
    CHECK(phone.Play(Server().Address()) == 206);
    CHECK(phone.ReplacedCoins() == 1201);
}

// Plays on the tablet while the phone's game is open. Without coins, the player only looks at the game.
static void TakeUpTablet(const Device& phone, std::optional<uint32_t> coins) {
    CloudClient tablet(Server().Address());
    CloudDocuments documents;
    REQUIRE(tablet.SignIn(phone.Secret()));
    REQUIRE(tablet.Load(documents) == ICloud::Answer::Done);
    auto state = FromCloudDocuments(documents);
    state.PlayerHistory.UpdateLoginTime(Clocks::UtcNow());
    if (coins) {
        state.UserBalance.CurrenciesBalance[CurrencyType::Coins] = *coins;
        state.UpdateTimeUtc = Clocks::UtcNow();
    }
    REQUIRE(tablet.Save(ToCloudDocuments(state)) == ICloud::Answer::Done);
}

TEST_CASE("cloud: the device that gets an update last doesn't replace what was played with the newer version") {
    Device phone, tablet;
    phone.Play(Server().Address(), 1);
    tablet.TakeAccountOf(phone);
    tablet.Play(Server().Address(), 10);
    SetNewer(tablet, true);
    SetDataFolder(phone.Folder.Path);
    Studio(Server().Address()).Play(2); // the player only looks at the game, and it is killed
    CHECK(phone.Play(Nowhere, 100) == 201);
    CHECK(phone.Play(Server().Address(), 100) == 301);
    SetNewer(tablet, false); // the phone has its update, too
    CHECK(phone.Play(Nowhere, 100) == 401);
    CHECK(phone.Play(Server().Address()) == 111);
    CHECK(phone.ReplacedCoins() == 401);

    SetNewer(tablet, true); // this time, the tablet only looks at the game
    CHECK(phone.Play(Server().Address(), 100) == 211);
    SetNewer(tablet, false);
    CHECK(phone.Play(Server().Address()) == 211);
}

TEST_CASE("cloud: a game left open on the phone doesn't replace what was played on the tablet") {
    for (bool isHidden : {true, false}) {
        CAPTURE(isHidden);
        Device phone;
        phone.Play(Server().Address(), 1);
        {
            SetDataFolder(phone.Folder.Path);
            Studio game(Server().Address());
            if (isHidden) game.Life.ApplicationPause(true);
            game.Play(1);
            AwaitWorkers();
            TakeUpTablet(phone, 1101);
            std::this_thread::sleep_for(std::chrono::milliseconds(600)); // a shorter break doesn't count as an absence
            game.Play(1);
            if (isHidden) game.Life.ApplicationPause(false);
            else Clocks::SetDeviceClock([now = Clocks::UtcNow() + 900'000] { return now; }); // a quarter of an hour
            game.Money.Earn(1);
            CHECK(game.Save());
            game.Play(31);
            AwaitWorkers();
            game.Play(1); // the game learns of the tablet's save and loads the copy
            game.Await(game.Cloud.LoadUserData());
            game.Quit();
            Clocks::SetDeviceClock({});
        }
        SetNewer(phone, true);
        CHECK(phone.Play(Server().Address()) == 1101); // the phone has kept the tablet's game
        SetNewer(phone, false);
        CHECK(phone.Play(Server().Address()) == 1101);
        CHECK(phone.ReplacedCoins() == 102);
    }
}

TEST_CASE("cloud: if two devices have the game open, the played one wins over the one that is only looked at") {
    for (bool playsPhone : {false, true}) {
        CAPTURE(playsPhone);
        Device phone, tablet;
        phone.Play(Server().Address(), 1);
        tablet.TakeAccountOf(phone);
        tablet.Play(Server().Address(), 10);
        {
            SetDataFolder(phone.Folder.Path);
            Studio game(Server().Address()); // continues the tablet's game
            game.Play(31);
            AwaitWorkers();
            TakeUpTablet(phone, playsPhone ? std::nullopt : std::optional(1101u));
            if (playsPhone) game.Money.Earn(1000);
            else game.Player.CompleteByKey("seen"); // doesn't count as playing, but there is something to send
            CHECK(game.Save());
            game.Play(31);
            AwaitWorkers();
            game.Play(1); // the game learns of the tablet's save and loads the copy
            game.Await(game.Cloud.LoadUserData());
            game.Quit();
        }
        CHECK(phone.Play(Server().Address()) == (playsPhone ? 1111 : 1101));
    }
}

TEST_CASE("cloud: a game begun without the cloud's answer never replaces the one in the cloud") {
    Device phone;
    phone.Play(Server().Address(), 23);
    phone.LoseAllButAccount();
    CHECK(phone.Play(Nowhere, 500) == 600);
    CHECK(phone.Play(Server().Address()) == 123);
    CHECK(phone.ReplacedCoins() == 600);

    Device fresh;
    CHECK(fresh.Play(Nowhere, 7) == 107);
    CHECK(fresh.Play(Server().Address()) == 107); // the cloud had no game
    fresh.LoseAllButAccount();
    CHECK(fresh.Play(Server().Address()) == 107);
}

TEST_CASE("cloud: the game runs on whatever happens to the connection, and sends everything once it works again") {
    BadLine line(Server().Port());
    for (auto fault : {BadLine::CutsRequests, BadLine::LosesAnswers, BadLine::AnswersErrors}) {
        CAPTURE(fault);
        Device phone;
        {
            SetDataFolder(phone.Folder.Path);
            Studio game(line.Address());
            auto saveAndWait = [&] { // the game sends every half minute
                game.Money.Earn(1);
                CHECK(game.Save());
                game.Play(31);
                AwaitWorkers();
            };
            saveAndWait();
            line.Now = fault;
            saveAndWait();
            line.Now = BadLine::None;
            saveAndWait();
        }
        phone.LoseAllButAccount();
        CHECK(phone.Play(line.Address()) == 103);
    }
}

TEST_CASE("cloud: a refused sign-in counts as failed, even for players whose number is known") {
    BadLine line(Server().Port());
    Device phone;
    SetDataFolder(phone.Folder.Path);
    for (auto fault : {BadLine::AnswersErrors, BadLine::None, BadLine::AnswersErrors}) {
        line.Now = fault;
        CHECK(Studio(line.Address()).IsSignedIn == (fault == BadLine::None));
    }
}

TEST_CASE("cloud: a new player who can't sign in at the start gets a number later") {
    BadLine line(Server().Port());
    line.Now = BadLine::CutsRequests;
    Device phone;
    SetDataFolder(phone.Folder.Path);
    Studio game(line.Address());
    CHECK(game.Player.PlayerId().empty());
    line.Now = BadLine::None;
    for (int i = 0; i < 2 && game.Player.PlayerId().empty(); ++i) { // the first attempt may still be under way
        game.Play(31);
        AwaitWorkers();
        game.Play(1);
    }
    CHECK_FALSE(game.Player.PlayerId().empty());
}

TEST_CASE("cloud: an account that can't be read or written now is like a cloud that doesn't answer") {
    Device phone;
    auto account = phone.Folder.Path / "account", elsewhere = phone.Folder.Path / "elsewhere";
    std::optional<SmallDisk> full(0);
    auto numberAfter = [](auto repair) {
        Studio game;
        CHECK_FALSE(game.IsSignedIn);
        repair();
        game.Play(31);
        AwaitWorkers();
        game.Play(1);
        return game.Player.PlayerId();
    };
    auto number = numberAfter([&] { full.reset(); });
    CHECK(number != "");

    rename(account, elsewhere);
    create_symlink(account, account); // a link to itself can't be opened
    CHECK(numberAfter([&] { rename(elsewhere, account); }) == number);

    WriteFile(account, ToJson(CloudAccount{phone.Secret(), ""}));
    full.emplace(0);
    CHECK(Studio().IsSignedIn); // the number can't be written, but the secret is there
}

TEST_CASE("cloud: a service that is down or hangs delays neither the start nor the end") {
    Device phone;
    phone.Play(Server().Address(), 1);
    Server().Signal(SIGSTOP);
    auto start = std::chrono::steady_clock::now();
    CHECK(phone.Play(Server().Address(), 1) == 102);
    CHECK(std::chrono::steady_clock::now() - start < std::chrono::seconds(20));
    Server().Signal(SIGCONT);
    Server().Stop();
    CHECK(phone.Play(Server().Address(), 1) == 103);
    Server().Start();
    CHECK(phone.Play(Server().Address()) == 103);
    phone.LoseAllButAccount();
    CHECK(phone.Play(Server().Address()) == 103);
}

TEST_CASE("cloud: a good game replaces a damaged copy, but never a newer one") {
    Device phone;
    phone.Play(Server().Address(), 23);
    CloudClient raw(Server().Address());
    CloudClient::Texts documents, after;
    REQUIRE(raw.SignIn(phone.Secret()));
    REQUIRE(raw.Load(documents) == ICloud::Answer::Done);
    auto history = documents["history"];

    REQUIRE(raw.Save({{"board", "{\"Items\":[{"}}) == ICloud::Answer::Done);
    CHECK(phone.Play(Server().Address()) == 123); // the phone's game replaces the damaged copy
    phone.LoseAllButAccount();
    CHECK(phone.Play(Server().Address(), 1) == 124);

    auto grown = history, higher = history;
    grown.insert(1, "\"Trophies\":3,");
    higher.replace(higher.find("\"1.0.0\""), 7, "\"1.0.0\",\"9.0.0\"")
        .replace(higher.find("\"MergeCount\":") + 13, 1, "\"many\"");
    uint32_t coins = 124;
    for (auto& newer : {grown, higher}) {
        CAPTURE(newer);
        REQUIRE(raw.Load(documents) == ICloud::Answer::Done);
        documents["history"] = newer;
        REQUIRE(raw.Save(documents) == ICloud::Answer::Done);
        CHECK(phone.Play(Server().Address(), 1) == ++coins);
        REQUIRE(raw.Load(after) == ICloud::Answer::Done);
        CHECK(after == documents);
    }
}

TEST_CASE("cloud: a copy may lack only documents that are newer than the game that saved it") {
    GameState state;
    for (std::string version : {"1.0.0", "0.9.0"}) {
        CAPTURE(version);
        state.PlayerHistory.VersionHistory = {version};
        auto documents = ToCloudDocuments(state);
        documents.erase("parts");
        CHECK(FromCloudDocuments(documents) == state);
        documents.erase("board");
        if (version == "1.0.0") CHECK_THROWS_AS(FromCloudDocuments(documents), FormatError);
        else CHECK(FromCloudDocuments(documents) == state);
    }
}

TEST_CASE("cloud: values that the game's makers set arrive at the start, and stay without an answer") {
    HttpClient makers;
    auto reply = makers.Ask({.Url = Server().Address() + "/config",
                             .Method = "PUT",
                             .Headers = {"X-Parse-Application-Id: ottilie", "Content-Type: application/json",
                                         "X-Parse-Master-Key: " + Server().MasterKey()},
                             .Body = R"({"params":{"price":"7","size":""}})"});
    REQUIRE(reply.Status == 200);
    TestFolder folder;
    std::string price = "5"; // the value that was released with the game
    for (auto& address : {Nowhere, Server().Address(), Nowhere}) {
        Studio game(address);
        Services scope;
        auto& values = scope.Add<LocalRemoteConfiguration>([] { return ICloud::Texts{{"price", "5"}, {"size", "3"}}; });
        auto& service = scope.Add<FirebaseService>();
        scope.Start();
        CHECK(game.Succeeds(service.Prepare({})) == (address != Nowhere));
        if (address != Nowhere) price = "7";
        CHECK(values.GetRemoteConfigStringValue("price") == price);
        CHECK(values.GetRemoteConfigStringValue("size") == "3"); // the server's is empty
    }
}

namespace {
// Another player, who sends requests directly.
struct Thief : CloudClient {
    using CloudClient::CloudClient;
    bool Works(const char* method, const std::string& path, const std::string& body = "{}") {
        return Ask(method, path, method == std::string("GET") ? std::nullopt : std::optional(body)).Good();
    }
    std::string FirstGame(const std::string& options = "") {
        auto reply = Ask("GET", "/classes/Game?" + options);
        auto results = reply.Document->Root().Member("results").value();
        for (auto [_, game] : results) return std::string(game.Member("objectId")->Text());
        return "";
    }
    std::string Events(const std::string& log) {
        auto reply = Ask("GET", "/classes/Events?order=start&where=" + PercentEncoded("{\"log\":\"" + log + "\"}"));
        auto results = reply.Document->Root().Member("results").value();
        std::string text;
        for (auto [_, piece] : results) text += piece.Member("lines")->Text();
        return text;
    }
};
} // namespace

TEST_CASE("cloud: nobody reads, changes, deletes or plants another player's game") {
    Device phone;
    phone.Play(Server().Address(), 23);
    Thief owner(Server().Address()), thief(Server().Address());
    REQUIRE(owner.SignIn(phone.Secret()));
    REQUIRE(thief.SignIn("somebody else"));
    auto game = "/classes/Game/" + owner.FirstGame();
    CHECK(owner.Works("GET", game));
    CHECK(thief.FirstGame() == "");
    CHECK(thief.FirstGame("where=%7B%22player%22:%22" + owner.PlayerId() + "%22%7D") == "");
    CHECK_FALSE(thief.Works("GET", game));
    CHECK_FALSE(thief.Works("PUT", game, R"({"version":2,"user":"{}"})"));
    CHECK_FALSE(thief.Works("DELETE", game));
    // Creates a game of the thief's own.
    thief.Works("POST", "/classes/Game", R"({"version":9,"user":"{}","player":")" + owner.PlayerId() + "\"}");
    phone.LoseAllButAccount();
    CHECK(phone.Play(Server().Address()) == 123);
}

TEST_CASE("cloud: through two services on one database no save is lost, and one secret makes one player") {
    CloudServer second(Server());
    std::set<std::string> players;
    std::mutex one;
    std::atomic<size_t> saved = 0;
    auto together = [&](int devices, auto act) {
        std::deque<CloudClient> clients; // made before the threads start, because owners must be created on one thread
        for (int i = 0; i < devices; ++i) clients.emplace_back((i % 2 ? second : Server()).Address());
        std::vector<std::jthread> threads;
        for (auto& device : clients)
            threads.emplace_back([&] {
                if (device.SignIn("a new one")) act(device);
            });
    };
    together(20, [&](CloudClient& device) {
        std::lock_guard alone(one);
        players.insert(device.PlayerId());
    });
    CHECK(players.size() == 1);
    auto addOne = [](CloudClient& device) {
        CloudClient::Texts game;
        return device.Load(game) != ICloud::Answer::Failed &&
               device.Save({{"board", game["board"] + "x"}}) == ICloud::Answer::Done;
    };
    together(2, [&](CloudClient& device) {
        for (int i = 0; i < 30; ++i) saved += addOne(device);
    });
    CloudClient::Texts game;
    CloudClient reader(second.Address());
    REQUIRE(reader.SignIn("a new one"));
    REQUIRE(reader.Load(game) == ICloud::Answer::Done);
    CHECK(saved > 0);
    CHECK(game["board"].size() == saved);
}

TEST_CASE("cloud: no request ends the service, a dead database comes back, and only secrets make players") {
    Thief anybody(Server().Address());
    CHECK_FALSE(anybody.Works("POST", "/users", R"({"username":"a","password":"b"})"));
    REQUIRE(anybody.SignIn("anybody"));
    for (auto* body : {R"({"version":1,"user":{"__type":"Date","iso":"never"}})", "[]",
                       R"({"version":{"__op":"Batch","ops":"x"}})", R"({"version":1,"board":"\u0000"})"})
        anybody.Works("POST", "/classes/Game", body); // any answer will do
    for (auto* path : {"/files/x.bin", "/installations", "/roles", "/classes/_User", "/functions/x"})
        CHECK_FALSE(anybody.Works("POST", path));
    sync(); // the restarted database waits for the disk, which may still be busy after a build
    kill(Server().Database(), SIGKILL);
    CloudClient::Texts none;
    int answers = 0; // in a row, because the killed database may still answer for a moment
    for (int i = 0; i < 110 && answers < 3; ++i) { // the service limits the requests
        std::this_thread::sleep_for(std::chrono::seconds(1));
        answers = anybody.Load(none) == ICloud::Answer::Failed ? 0 : answers + 1;
    }
    CAPTURE(Server().Log());
    CHECK(answers == 3);
}

// ---- events

namespace {
// The whole game, played by a script in its own process.
struct PlayedPhone : Device {
    void Run(const std::string& address, const std::string& script, const std::string& options = "") {
        auto file = [this](const char* name) { return (Folder.Path / name).string(); };
        WriteFile(file("script"), script);
        auto command = OTTILIE_PROGRAM " --headless --fast --size 540x960 --data " + Folder.Path.string() +
                       " --cloud " + address + " --play " + file("script") + " " + options + " >" + file("said") +
                       " 2>&1";
        int status = std::system(command.c_str());
        CAPTURE(ReadFile(file("said")).value_or(""));
        CHECK(status == 0);
    }
    std::string Log(const std::string& name) const { return ReadFile(Folder.Path / "events" / name).value_or(""); }
    std::string SentLog(const std::string& log) const {
        Thief owner(Server().Address());
        REQUIRE(owner.SignIn(Secret()));
        return owner.Events(log.substr(0, log.find('\n')));
    }
};
} // namespace

static int Count(const std::string& text, std::string_view part) {
    int count = 0;
    for (size_t at = 0; (at = text.find(part, at)) != text.npos; ++at) ++count;
    return count;
}

static bool IsInOrder(const std::string& log) {
    std::istringstream lines(log.substr(log.find('\n') + 1));
    DateTime last, time;
    for (std::string line; std::getline(lines, line); last = time)
        if (!DateTime::Parse(line.substr(0, line.find(' ')), time) || time < last) return false;
    return true;
}

TEST_CASE("cloud: events arrive once and in order, even after a kill and hours without network") {
    PlayedPhone phone;
    WriteFile(phone.Folder.Path / "attribution.json", R"({"network":"posters","click_timestamp":1700000000})");
    phone.Run(Nowhere,
              "until taskBar\npush makers 7 news\nserve 1 1\nwait 2\nkill\nuntil taskBar\nserve 1 2\nwait 2\n");
    phone.Run(Server().Address(), "until taskBar\nserve 1 3\nwait 31\nserve 1 4\nwait 2\n", "--now 2026-01-05T10:00Z");
    for (auto* name : {"Firebase.txt", "Mixpanel.txt", "Singular.txt"}) {
        auto log = phone.Log(name);
        CAPTURE(log);
        CHECK(IsInOrder(log));
        CHECK(phone.SentLog(log) == log);
    }
    auto log = phone.Log("Mixpanel.txt");
    CHECK(Count(log, " game_state_loaded") == 3);
    CHECK(Count(log, " first_open ") == 1);
    CHECK(Count(log, " push_notification_received from=makers message_id=7 message_type=news") == 1);
    CHECK(Count(log, " player: UA_network=posters\n") == 3);
    CHECK(Count(log, " player: UA_click_timestamp=1700000000\n") == 3);
    CHECK(Count(log, " player: UA_campaign") == 0);
    CHECK(Count(log, " player: episode=1\n") == 3);
    CHECK(Count(log, " player: total_days=0\n") == 3);
    CHECK(Count(phone.Log("Firebase.txt"), " player: UA_campaign=unknown\n") == 3);
    for (int task = 1; task <= 4; ++task) CHECK(Count(log, " task_complete task_id=" + std::to_string(task)) == 1);
}

TEST_CASE("cloud: without consent no events leave the device, and statistics don't say which ad brought the player") {
    PlayedPhone phone;
    WriteFile(phone.Folder.Path / "attribution.json", R"({"network":"posters"})");
    phone.Run(Server().Address(), "until taskBar\nserve 1 1\nwait 31\n", "--scene SplashScreen");
    CHECK(phone.Log("Singular.txt") == "");
    CHECK(Count(phone.Log("Firebase.txt"), "posters") == 0);
    CHECK(Count(phone.Log("Mixpanel.txt"), " first_open ") == 1);
    CHECK(phone.SentLog(phone.Log("Mixpanel.txt")) == "");
}

TEST_CASE("cloud: players who refuse and agree later send only what follows") {
    PlayedPhone phone;
    WriteFile(phone.Folder.Path / "consent.json", R"({"WasAsked":true,"Status":"Required"})");
    phone.Run(Server().Address(), "lessons off\nuntil taskBar\nwait 1\ntap settings\nuntil settings/panel/ads\nwait 1\n"
                                  "tap settings/panel/ads\nuntil consent/panel\nwait 1\ntap agree\nwait 1\n");
    phone.Run(Server().Address(), "until taskBar\n");
    auto log = phone.Log("Mixpanel.txt"), sent = phone.SentLog(log);
    CAPTURE(sent);
    CHECK(Count(log, " game_state_loaded") == 2);
    CHECK(Count(sent, " game_state_loaded") == 1);
    CHECK(log.ends_with(sent));
}
