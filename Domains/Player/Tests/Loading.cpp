#include "Domains/Player/StateChoice.h"
#include "Domains/Player/Tests/Studio.h"
#include "engine/core/ProtectedFile.h"
#include "engine/core/Tests/TestFolder.h"

using enum CloudCopy::Answer;

TEST_CASE("the newer state wins, and this device's when both are equally old; the loser is kept when both went on") {
    struct Case {
        const char* What;
        int64_t Local; // time of the last save; -1: no file
        CloudCopy::Answer Answer;
        int64_t Cloud;
        std::string Chosen, Loser;
        bool MayReplace = true;
        int64_t Agreed = 500;
        bool GivesWay = false;
    };
    const Case cases[] = {{"both as old", 500, Copy, 500, "local", ""},
                          {"this device's clock was set back", 400, Copy, 500, "local", ""},
                          {"the other device's clock is behind", 500, Copy, 400, "cloud", ""},
                          {"older cloud", 600, Copy, 500, "local", ""},
                          {"newer cloud", 500, Copy, 600, "cloud", ""},
                          {"both went on, the cloud's longer", 600, Copy, 700, "cloud", "local"},
                          {"both went on, this one longer", 700, Copy, 600, "local", "cloud"},
                          {"begun without an answer", 900, Copy, 500, "cloud", "local", true, 500, true},
                          {"cloud without a time", 0, Copy, 0, "local", ""},
                          {"fresh device", -1, Copy, 1, "cloud", ""},
                          {"no cloud copy", 500, None, 0, "local", ""},
                          {"begun without an answer, no cloud copy", 500, None, 0, "local", "", true, 0, true},
                          {"no answer", 500, Failed, 0, "local", "", false},
                          {"damaged copy", 500, Damaged, 0, "local", ""},
                          {"begun without an answer, damaged copy", 500, Damaged, 0, "local", "", true, 0, true},
                          {"copy of a newer game", 500, Newer, 0, "local", "", false},
                          {"nothing anywhere", -1, None, 0, "new", ""},
                          {"nothing here, no answer", -1, Failed, 0, "new", "", false},
                          {"nothing here, damaged copy", -1, Damaged, 0, "new", ""}};
    for (auto& c : cases) {
        CAPTURE(c.What);
        std::optional<GameState> local;
        if (c.Local >= 0)
            local = GameState{.PlayerId = "me", .PlayerAdId = "local", .UpdateTimeUtc = c.Local, .GivesWay = c.GivesWay};
        CloudCopy cloud{c.Answer, {.PlayerId = "me", .PlayerAdId = "cloud", .UpdateTimeUtc = c.Cloud}, c.Agreed};
        auto chosen = ChooseState(local, cloud, {"me", "new", "1.0.0", 1000});
        CHECK(chosen.State.PlayerAdId == c.Chosen);
        CHECK(chosen.IsNewPlayer == (c.Chosen == "new"));
        CHECK((chosen.Loser ? chosen.Loser->PlayerAdId : "") == c.Loser);
        CHECK(MayReplace(cloud, chosen.State) == c.MayReplace);
        CHECK(chosen.MismatchedPlayerId.empty());
        CHECK(chosen.State.PlayerHistory.VersionHistory.contains("1.0.0"));
    }
}

TEST_CASE("a game is newer when it was played, not when it was looked at") {
    GameState before, looked, given;
    looked.UserBalance.CurrenciesBalance[CurrencyType::Energy] = 5;
    looked.PlayerHistory.UpdateLoginTime(1000);
    given.GiftsSavedData.UnclaimedGifts.Items = {139};
    CHECK(DeedsOf(looked) == DeedsOf(before));
    CHECK(DeedsOf(given) != DeedsOf(before));
}

TEST_CASE("a late answer decides as it would have when the player took up the device") {
    const TakenUp takenUp{.StateTime = 500, .Now = 800};
    GameState running{.UpdateTimeUtc = 900};
    auto givesWay = [&](CloudCopy::Answer answer, int64_t time) {
        return GivesWay(running, {answer, {.UpdateTimeUtc = time}}, takenUp);
    };
    CHECK_FALSE(givesWay(Copy, 500));
    CHECK(givesWay(Copy, 600));       // another device was played while this one lay aside
    CHECK_FALSE(GivesWay(running, {Copy, {.UpdateTimeUtc = 600}, 600}, takenUp)); // this device had that one
    CHECK_FALSE(givesWay(Copy, 850));                                             // both are played now
    running.UpdateTimeUtc = 500;
    CHECK(givesWay(Copy, 850)); // this one is only looked at
    CHECK(GivesWay(running, {Copy, {.UpdateTimeUtc = 400}, 500}, takenUp)); // the other device's clock was behind
    running.GivesWay = true;
    CHECK(givesWay(Copy, 400));
    CHECK(givesWay(Newer, 0));
    CHECK_FALSE(givesWay(Damaged, 0));
    CHECK_FALSE(givesWay(None, 0));
}

TEST_CASE("the file of another player is taken over under the new id, with its own time") {
    GameState local{.PlayerId = "old", .UpdateTimeUtc = 500};
    auto chosen = ChooseState(local, {}, {"me", "", "1.0.0", 1000});
    CHECK(chosen.State.PlayerId == "me");
    CHECK(chosen.State.UpdateTimeUtc == 500);
    CHECK(chosen.MismatchedPlayerId == "old");
}

TEST_CASE("a newer version remembers the episode at which the player met it and takes nothing away") {
    GameState local{.PlayerId = "me"};
    local.PlayerHistory.VersionHistory = {"2.5.2"};
    local.PlayerHistory.CurrentEpisodeId = 2;
    local.UserBalance.CurrenciesBalance[CurrencyType::Gems] = 70;
    auto chosen = ChooseState(local, {}, {"me", "", "2.6.0", 1000});
    CHECK(chosen.State.PlayerHistory.VersionMigrationData == std::vector<VersionMigrationData>{{"2.6.0", 2}});
    CHECK(chosen.State.UserBalance.CurrenciesBalance[CurrencyType::Gems] == 70);
    CHECK_FALSE(chosen.IsNewPlayer);
}

TEST_CASE("without its file the game goes on from the cloud") {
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

TEST_CASE("the local cloud's copy by a game that still sealed it is taken over") {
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
