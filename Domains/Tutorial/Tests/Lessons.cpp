/*
 * Checks the FtueDataProvider against a small configuration that the fixture loads for each test.
 * The first test follows one lesson from registration to completion and collects the signals in a
 * string, so that their order and number count. The second asks for boxes, features, difficulty
 * and case progressions while the episode changes.
 */
#include "Domains/Tutorial/FtueDataProvider.h"
#include "engine/core/Log.h"

struct Lessons {
    FtueDataProvider Ftue;
    TutorialSaveData Save;
    Owner Me;
    Lessons() {
        LogCatcher log;
        FtueConfiguration configuration;
        // The last two rows share the cell {5, 5}. That gives the one expected log line, and the
        // later row, of episode 3, wins the lookup.
        configuration.GridUnlockSettings = {
            {1, {4, 3}, 1, 1}, {2, {1, 3}, 1, 2}, {3, {2, 2}, 1, {}}, {4, {5, 5}, 2, {}}, {5, {5, 5}, 3, {}}};
        configuration.OnboardingSettings = {{2, "second", {"first"}, {}, {}}, {1, "first", {}, {}, {}}};
        configuration.DialogSettings = {
            {5, "hello", "Five", "1_2"}, {2, "hello", "Two", "1_1"}, {3, "bye", "Three", ""}};
        configuration.FeatureReleaseConfigs = {{FeatureType::Store, 3}, {FeatureType::Unknown, 9}};
        configuration.ReducedCaseDifficulties = {{1, 0.5f, 1, 0.05f, 1.5f}, {2, 0.6f, 1, 0.1f, 1.4f}};
        configuration.FtueCaseProgressions = {{85, 3, 2, 14}, {111, 3, 0, 17}};
        configuration.TaskTriggers = {{1, 2, 1}, {3, 4, 1}};
        configuration.InitialBalance = {{CurrencyType::Gems, 25}, {CurrencyType::Coins, -3}};
        Ftue.LoadConfiguration(configuration);
        CHECK(log.Lines().size() == 1); // two boxes on one cell
    }
};

TEST_CASE_FIXTURE(Lessons, "a lesson runs alone and is done once") {
    std::string told;
    Me.Listen(Ftue.OnFtueActivated, [&](bool runs) { told += runs ? "+" : "-"; });
    Me.Listen(Ftue.OnFtueKeyCompleted, [&](const std::string& key) { told += key; });
    // Without a record the completion is lost and nothing is reported, so `told` is still empty
    // afterwards.
    Ftue.CompleteByKey("first"); // no saved game yet
    CHECK(!Ftue.IsCompletedKey("first"));
    Ftue.LoadSavedData(Save);
    Ftue.RegisterTriggerableFtue("first");
    CHECK(Ftue.IsTriggerableFtue("first"));
    CHECK(Ftue.CanActivateFtue("first"));
    // "Till" leaves out the step itself: nothing comes before step 1, while step 2 needs "first".
    CHECK(Ftue.IsOnboardingCompleteTillOrder(1));
    CHECK(!Ftue.IsOnboardingCompleteTillOrder(2));
    Ftue.SetActiveFtue("first");
    // Setting the same key again sends no second signal, hence the single "+" below.
    Ftue.SetActiveFtue("first");
    CHECK(!Ftue.CanActivateFtue("second"));
    // The empty key and the repeated one are ignored, so "first" is reported once.
    Ftue.MarkFtueKeysAsCompleted({"first", "", "first"});
    Ftue.SetActiveFtue("");
    CHECK(told == "+first-");
    CHECK(Save.OneTimeFlags.IsCompletedKey("first"));
    // Completion alone ends the lesson's turn as triggerable; nobody has called
    // ClearTriggerableFtue.
    CHECK(!Ftue.IsTriggerableFtue("first"));
    CHECK(!Ftue.CanActivateFtue("first"));
    CHECK(Ftue.IsOnboardingCompleteTillOrder(2));
}

TEST_CASE_FIXTURE(Lessons, "boxes, features and cases open as the episodes go on") {
    // Option 0 asks for all boxes of the episode. Option 2 gives its own box {1, 3} and {2, 2},
    // which has no option, but not {4, 3}, which belongs to option 1.
    CHECK(Ftue.GetBoxesToUnlockFor(1, 0) == std::vector<Int2>{{4, 3}, {1, 3}, {2, 2}});
    CHECK(Ftue.GetBoxesToUnlockFor(1, 2) == std::vector<Int2>{{1, 3}, {2, 2}});
    CHECK(Ftue.GetBoxesToUnlockFor(9, 0).empty());
    CHECK(Ftue.GetUnlockDataForCoordinates({5, 5})->UnlockEpisode == 3);

    CHECK(!Ftue.IsFeatureActive(FeatureType::Store, 2));
    CHECK(Ftue.IsFeatureActive(FeatureType::Store, 3));
    CHECK(Ftue.IsFeatureActive(FeatureType::TidyUp, 1));

    // Episode 3 has no row of its own, so the values of episode 2 stay: 1.4 and 0.6.
    for (int32_t episode : {1, 2, 3}) Ftue.SetCaseDifficulty(episode);
    CHECK(Ftue.CaseDifficultyConfig().OutputFactor == 1.4f);
    CHECK(Ftue.CaseDifficultyConfig().SkipPriceFactor == 0.6f);

    // Both progressions end in episode 3. Case 85 holds up to option 2, so 2 passes and 3 doesn't;
    // case 111 has 0 there and ends before the episode's first option. An open option of 0 ends
    // both.
    struct {
        int32_t Episode, Task;
        bool Closet, Shoes;
    } cases[] = {
        {2, 9, true, true}, {3, 2, true, false}, {3, 3, false, false}, {3, 0, false, false}, {4, 1, false, false}};
    CHECK(!Ftue.GetMainCollectionOfCase(85));
    for (auto& test : cases) {
        CAPTURE(test.Episode);
        Ftue.InvalidateCaseProgressionWithEpisode(test.Episode, test.Task);
        CHECK((Ftue.GetMainCollectionOfCase(85) == ItemCollectionType::Shirts) == test.Closet);
        CHECK((Ftue.GetMainCollectionOfCase(111) == ItemCollectionType::Sneakers) == test.Shoes);
    }
    CHECK(Ftue.GetTriggerOfTask(3, 4) == 1);
    CHECK(Ftue.GetTriggerOfTask(3, 1) == 0);
    CHECK(Ftue.GetMaxEpisodeForFtueTriggers() == 3);
    // Sorted, not in the order of the configuration, where "Five" stands first.
    CHECK(Ftue.GetFtueDialogues("hello") == std::vector<std::string>{"Two", "Five"});
    CHECK(Ftue.GetFtueDialogue("hello") == "Five");
    CHECK(Ftue.GetInitialBalanceForCurrency(CurrencyType::Gems) == 25);
    CHECK(Ftue.GetInitialBalanceForCurrency(CurrencyType::Coins) == 0);
    CHECK(!Ftue.GetInitialBalanceForCurrency(CurrencyType::Xp));
}
