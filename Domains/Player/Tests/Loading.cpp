#include "Domains/Player/StateChoice.h"
#include "Domains/Player/Tests/Studio.h"
#include "engine/core/ProtectedFile.h"
#include "engine/core/Tests/TestFolder.h"

using enum CloudCopy::Answer;

// A game begun long ago on one device, and played again in that run. Run 0: not played since.
static GameState Played(uint32_t run, int64_t time, const char* name) {
    GameState game{.PlayerId = "me", .PlayerAdId = name};
    AddMoment(game, 1, 500);
    if (run) AddMoment(game, run, time);
    return game;
}

TEST_CASE("the game that was played on wins; if both were, the later one wins and the other is kept") {
    struct Case {
        const char* What;
        int64_t Local; // when it was played after the two games had been the same; 0: never; -1: no file
        CloudCopy::Answer Answer;
        int64_t Cloud;
        std::string Chosen, ReplacedGame;
        bool MayReplace = true;
        bool YieldsToCloud = false;
    };
    const Case cases[] = {{"the same", 0, Copy, 0, "local", ""},
                          {"played here", 600, Copy, 0, "local", ""},
                          {"played here, this clock is behind", 400, Copy, 0, "local", ""},
                          {"played there", 0, Copy, 600, "cloud", ""},
                          {"played there, that clock is behind", 0, Copy, 400, "cloud", ""},
                          {"both went on, the cloud's longer", 600, Copy, 700, "cloud", "local"},
                          {"both went on, this one longer", 700, Copy, 600, "local", "cloud"},
                          {"both went on, that clock was ahead", 600, Copy, 5000, "local", "cloud"},
                          {"both went on, this clock was ahead", 5000, Copy, 600, "cloud", "local"},
                          {"begun without an answer", 900, Copy, 600, "cloud", "local", true, true},
                          {"fresh device", -1, Copy, 0, "cloud", ""},
                          {"no cloud copy", 0, None, 0, "local", ""},
                          {"begun without an answer, no cloud copy", 0, None, 0, "local", "", true, true},
                          {"no answer", 0, Failed, 0, "local", "", false},
                          {"damaged copy", 0, Damaged, 0, "local", ""},
                          {"begun without an answer, damaged copy", 0, Damaged, 0, "local", "", true, true},
                          {"copy of a newer game", 0, Newer, 0, "local", "", false},
                          {"nothing anywhere", -1, None, 0, "new", ""},
                          {"nothing here, no answer", -1, Failed, 0, "new", "", false},
                          {"nothing here, damaged copy", -1, Damaged, 0, "new", ""}};
    for (auto& c : cases) {
        CAPTURE(c.What);
        std::optional<GameState> local;
        if (c.Local >= 0) {
            local = Played(c.Local ? 2 : 0, c.Local, "local");
            local->YieldsToCloud = c.YieldsToCloud;
        }
        CloudCopy cloud{c.Answer};
        if (c.Answer == Copy) cloud.State = Played(c.Cloud ? 3 : 0, c.Cloud, "cloud");
        auto chosen = ChooseState(local, cloud, {"me", "new", "1.0.0", 1000});
        CHECK(chosen.State.PlayerAdId == c.Chosen);
        CHECK(chosen.IsNewPlayer == (c.Chosen == "new"));
        CHECK((chosen.ReplacedGame ? chosen.ReplacedGame->PlayerAdId : "") == c.ReplacedGame);
        CHECK(MayReplace(c.Answer, chosen.State) == c.MayReplace);
        CHECK(chosen.MismatchedPlayerId.empty());
        CHECK(chosen.State.PlayerHistory.VersionHistory.contains("1.0.0"));
    }
}

TEST_CASE("a game is newer when it was played, not when it was looked at") {
    GameState before, looked, given;
    looked.UserBalance.CurrenciesBalance[CurrencyType::Energy] = 5;
    looked.PlayerHistory.UpdateLoginTime(1000);
    before.SketchBookSaveData.SketchBookStatusesByBookIds[1];
    looked.SketchBookSaveData.SketchBookStatusesByBookIds[1].PageRewards = {{1, 30}};
    given.GiftsSavedData.UnclaimedGifts.Items = {139};
    CHECK(ProgressOf(looked) == ProgressOf(before));
    CHECK(ProgressOf(given) != ProgressOf(before));
}

TEST_CASE("a late answer from the cloud decides as it would have at the start of the session") {
    auto running = Played(0, 0, "phone");
    const SessionStart sessionStart{LastMoment(running), 500, 800};
    auto yields = [&](CloudCopy::Answer answer, int64_t time) {
        return YieldsToCloud(running, {answer, Played(time ? 3 : 0, time, "tablet")}, sessionStart, 1000);
    };
    CHECK_FALSE(yields(Copy, 0));
    CHECK(yields(Copy, 850)); // this game was only looked at
    AddMoment(running, 2, 900);
    CHECK_FALSE(yields(Copy, 0));
    CHECK(yields(Copy, 600));       // another device was played before this session
    CHECK(yields(Copy, 400));       // the same, but the other device's clock is behind
    CHECK(yields(Copy, 5000));      // the same, but the other device's clock is ahead
    CHECK_FALSE(yields(Copy, 850)); // both devices are played at the same time
    running.YieldsToCloud = true;
    CHECK(yields(Copy, 400));
    CHECK(yields(Newer, 0));
    CHECK_FALSE(yields(Damaged, 0));
    CHECK_FALSE(yields(None, 0));
}

TEST_CASE("if neither game was played on, the latest present of the calendar decides, and then the latest reward") {
    struct Case {
        const char* What;
        int64_t DailyPresent;          // when the tablet got it. The phone got its own at 400
        int64_t OnPhone, OnTablet = 0; // when a reward came after the one at 600, which both have; 0: never
    };
    const Case cases[] = {{"a later daily present", 700, 0},
                          {"a later daily present, but the phone has a later reward", 700, 800},
                          {"a reward", 400, 0, 700},
                          {"a reward, the tablet's clock is behind", 400, 0, 500},
                          {"a reward, the tablet's clock is ahead", 400, 0, 5000},
                          {"both have a reward, the tablet's is later", 400, 700, 800}};
    for (auto& c : cases) {
        CAPTURE(c.What);
        auto phone = Played(0, 0, "phone"), tablet = Played(0, 0, "tablet");
        const SessionStart sessionStart{LastMoment(phone), 500, 600};
        phone.CalendarSaveData.LastCollectedTimestamp = 400;
        tablet.CalendarSaveData.LastCollectedTimestamp = c.DailyPresent;
        for (auto& [game, time] : {std::pair(&phone, c.OnPhone), std::pair(&tablet, c.OnTablet)}) {
            NoteUnplayedReward(*game, 600);
            if (time) NoteUnplayedReward(*game, time);
        }
        CHECK(ChooseState(phone, {Copy, tablet}, {.Now = 1000}).State.PlayerAdId == "tablet");
        CHECK(ChooseState(tablet, {Copy, phone}, {.Now = 1000}).State.PlayerAdId == "tablet");
        CHECK(YieldsToCloud(phone, {Copy, tablet}, sessionStart, 1000));
        AddMoment(phone, 2, 800);
        CHECK_FALSE(YieldsToCloud(phone, {Copy, tablet}, sessionStart, 1000));
        CHECK(ChooseState(tablet, {Copy, phone}, {.Now = 1000}).State.PlayerAdId == "phone");
    }
}

TEST_CASE("a game that was left behind a hundred runs ago doesn't come back, whatever the clocks say") {
    auto tablet = Played(0, 0, "tablet"), phone = Played(0, 0, "phone");
    for (uint32_t run = 2; run < 200; ++run) AddMoment(phone, run, 900);
    for (int64_t now : {800, 1000}) {
        CHECK(ChooseState(tablet, {Copy, phone}, {.Now = now}).State.PlayerAdId == "phone");
        CHECK(ChooseState(phone, {Copy, tablet}, {.Now = now}).State.PlayerAdId == "phone");
    }
}

TEST_CASE(
    "a game that was played for more than a hundred runs before its update stays if nothing was played elsewhere") {
    auto phone = Played(2, 600, "phone"), tablet = phone;
    tablet.PlayerAdId = "tablet";
    KeepSessionStart(phone, {LastMoment(phone), 600, 700}, Newer);
    for (uint32_t run = 3; run < 200; ++run) AddMoment(phone, run, 900);
    CHECK(ChooseState(phone, {Copy, tablet}, {.Now = 1000}).State.PlayerAdId == "phone");
    AddMoment(tablet, 200, 800);
    CHECK(ChooseState(phone, {Copy, tablet}, {.Now = 1000}).State.PlayerAdId == "tablet");
}

TEST_CASE("purchases in either game follow the player, even if the other game wasn't played") {
    for (bool wentOnHere : {true, false}) {
        auto local = Played(wentOnHere ? 2 : 0, 600, "local"), cloud = Played(wentOnHere ? 0 : 3, 600, "cloud");
        local.StoreSaveData.StorePurchaseHistory.PurchasedProducts = {{.TransactionId = "a"}};
        cloud.StoreSaveData.StorePurchaseHistory.PurchasedProducts = {{.TransactionId = "a"}};
        (wentOnHere ? cloud : local).StoreSaveData.OwedPurchases = {{.TransactionId = "a"}, {.TransactionId = "b"}};
        auto owed = ChooseState(local, {Copy, cloud}, {.Now = 1000}).State.StoreSaveData.OwedPurchases;
        REQUIRE(owed.size() == 1);
        CHECK(owed[0].TransactionId == "b");
    }
}

TEST_CASE("whichever device's game wins, the latest choice for each late payment counts") {
    for (bool wentOnHere : {true, false}) {
        auto local = Played(wentOnHere ? 2 : 0, 600, "local"), cloud = Played(wentOnHere ? 0 : 3, 600, "cloud");
        local.StoreSaveData.PendingPurchases = {{"bag", {{1, 1}}, 500}, {"pick", {{2, 1}}, 700}};
        cloud.StoreSaveData.PendingPurchases = {{"bag", {{3, 1}}, 600}};
        cloud.StoreSaveData.OldPendingPurchase = {"chest", {{4, 1}}}; // an older version saved this payment
        cloud.Migrate();
        auto kept = ChooseState(local, {Copy, cloud}, {.Now = 1000}).State.StoreSaveData.PendingPurchases;
        std::ranges::sort(kept, {}, &PendingPurchase::ProductId);
        CHECK(kept ==
              std::vector<PendingPurchase>{{"bag", {{3, 1}}, 600}, {"chest", {{4, 1}}}, {"pick", {{2, 1}}, 700}});
    }
}

TEST_CASE("two games of an older version, which saved only the time, count as played apart") {
    auto chosen = ChooseState(GameState{.UpdateTimeUtc = 600}, {Copy, {.UpdateTimeUtc = 700}}, {.Now = 1000});
    CHECK(chosen.State.UpdateTimeUtc == 700);
    CHECK(chosen.ReplacedGame);
}

TEST_CASE("the saved game of another player continues under the new id and keeps its time") {
    GameState local{.PlayerId = "old", .UpdateTimeUtc = 500};
    auto chosen = ChooseState(local, {}, {"me", "", "1.0.0", 1000});
    CHECK(chosen.State.PlayerId == "me");
    CHECK(chosen.State.UpdateTimeUtc == 500);
    CHECK(chosen.MismatchedPlayerId == "old");
}

TEST_CASE("a newer version saves the episode at which it first ran, and players lose nothing") {
    GameState local{.PlayerId = "me"};
    local.PlayerHistory.VersionHistory = {"2.5.2"};
    local.PlayerHistory.CurrentEpisodeId = 2;
    local.UserBalance.CurrenciesBalance[CurrencyType::Gems] = 70;
    auto chosen = ChooseState(local, {}, {"me", "", "2.6.0", 1000});
    CHECK(chosen.State.PlayerHistory.VersionMigrationData == std::vector<VersionMigrationData>{{"2.6.0", 2}});
    CHECK(chosen.State.UserBalance.CurrenciesBalance[CurrencyType::Gems] == 70);
    CHECK_FALSE(chosen.IsNewPlayer);
}

TEST_CASE("without a saved game on the device, the game continues from the cloud") {
    TestFolder folder;
    {
        Studio game;
        game.Money.Earn(7);
        game.Quit();
    }
    std::filesystem::remove(folder.Path / "game_dev");
    Studio again;
    CHECK_FALSE(again.Player.IsFirstSession());
    CHECK(again.Money.Coins() == 107);
}

TEST_CASE("the previous copy of a damaged file gives way to a newer one in the cloud") {
    TestFolder folder;
    {
        Studio game;
        CHECK(game.Save());
        game.Money.Earn(7);
        game.Quit();
    }
    std::filesystem::resize_file(folder.Path / "game_dev", 0);
    LogCatcher log;
    Studio again;
    CHECK(again.Money.Coins() == 107);
}

TEST_CASE("a copy that an older version enciphered in the local cloud is still read") {
    TestFolder folder;
    {
        Studio game;
        game.Money.Earn(7);
        game.Quit();
    }
    ProtectedFile("cloud").Write(*ReadFile(folder.Path / "cloud-copy"));
    for (auto* gone : {"cloud-copy", "game_dev"}) DeleteFile(folder.Path / gone);
    {
        Studio again;
        CHECK(again.Money.Coins() == 107);
        again.Quit();
    }
    CHECK(FileThere(folder.Path / "cloud-copy"));
    CHECK_FALSE(FileThere(folder.Path / "cloud"));
}

TEST_CASE("logins on following days add up") {
    PlayerHistory history;
    constexpr int64_t day = 86'400'000, evening = 20'000 * day + day - 600'000;
    const std::pair<int64_t, uint32_t> logins[] = {{evening, 0},           {evening + 1'200'000, 1},
                                                   {evening + 2 * day, 2}, {evening + 2 * day + 60'000, 2},
                                                   {evening + 5 * day, 0}, {0, 0}};
    for (auto& [time, days] : logins) {
        history.MarkFirstLogin(time);
        history.UpdateLoginTime(time);
        CHECK(history.TotalConsecutiveDaysPlayed == days);
    }
    CHECK(history.GetTotalDaysPlayed() == 5);
}
