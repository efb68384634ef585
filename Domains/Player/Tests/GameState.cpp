#include "Domains/Data/Player/GameState.h"
#include "engine/core/Tests/TestFolder.h"
#include "tools/tests/Slowness.h"

#include <chrono>
#include <iostream>

static GameState AdvancedPlayer() {
    GameState state;
    state.PlayerId = "player-0001";
    for (int i = 0; i < 56; ++i) {
        GridItemSaveData item;
        item.ID = i + 1;
        item.X = i % 7;
        item.Y = i / 7;
        if (i % 4 == 0) item.AvailableItemsToSpawn = {{30, 4}, {31, 3}, {181, 2}, {182, 1}};
        state.BoardSaveData.ItemData.push_back(item);
    }
    for (int i = 0; i < 40; ++i) state.BoardSaveData.StorageItems.push_back({100 + i, {{14, 2}, {9, 5}}});
    for (int i = 0; i < 32; ++i)
        state.BoardSaveData.DiscoveredItems[ItemCollectionType(i)] = {{1, 2, 3, 4, 5, 6}, true};
    state.BoardSaveData.ActiveCaseTimer = std::make_shared<TimerData>();
    state.BoardSaveData.ActiveCaseTimer->Id = "case";
    for (int i = 0; i < 6; ++i) state.TasksSaveData.CurrentDepartmentTasks.push_back({{}, {5, 5, 7, 9}, 40, i});
    for (int i = 0; i < 40; ++i) {
        auto number = std::to_string(i);
        state.PlayerHistory.VersionMigrationData.push_back({"2.6." + number, i});
        state.PlayerHistory.VersionHistory.insert("2.6." + number);
        state.PlayerHistory.VisitedStories.insert(i);
        state.SketchBookSaveData.SketchStatusesByPageIds[i] = {i, number + "_1", number,
                                                               SketchBookOutfitDesignItemStatus::Complete};
        state.StoreSaveData.StorePurchaseHistory.PurchasedProducts.push_back(
            {0, "gems_pouch", 5, "5 EUR", "EUR", number});
        state.OneTimeFlags.CompleteByKey("flag_" + number);
        state.TutorialSaveData.OneTimeFlags.CompleteByKey("lesson_" + number);
    }
    for (auto currency : {CurrencyType::Coins, CurrencyType::Gems, CurrencyType::Energy, CurrencyType::Xp})
        state.UserBalance.CurrenciesBalance[currency] = 1000;
    state.GiftsSavedData.UnclaimedGifts.Items = {5, 7, 9};
    state.DailyChallengeSaveData.ActiveChallenge.Challenges = {
        {3, 1, ChallengeType::SpendCoins, 2, 10, {}, {{9, 100, true}}}};
    return state;
}

TEST_CASE("the whole state of a player comes back from its bytes, and from the cloud's text") {
    auto state = AdvancedPlayer();
    GameState fromText;
    std::vector<std::string> faults;
    FromJson(ToJson(state), fromText, &faults);
    CHECK(faults == std::vector<std::string>());
    CHECK(fromText == state);
    CHECK(FromBytes<GameState>(ToBytes(state)) == state);
    CHECK(FromBytes<GameState>(ToBytes(GameState())) == GameState());
}

TEST_CASE("tasks of an older save take over what was configured then") {
    TaskRequirement task;
    task.TaskSetting = TaskSetting{3, 12, ItemDepartmentType::Hair, 50, 10};
    TasksSaveData tasks{.CurrentDepartmentTasks = {task, task}};
    tasks.CurrentDepartmentTasks[1].XpRewards = 5;
    tasks.Migrate();
    CHECK(tasks.CurrentDepartmentTasks[0].CoinsRewards == 50);
    CHECK(tasks.CurrentDepartmentTasks[0].OptionId == 12);
    CHECK(tasks.CurrentDepartmentTasks[1].CoinsRewards == 0);
}

TEST_CASE("a one-time flag keeps its state once it exists") {
    OneTimeFlags flags;
    CHECK_FALSE(flags.IsCompletedKey("first_merge"));
    CHECK(flags.OneTimeFlagsMap.contains("first_merge"));
    const std::string_view keys[] = {"first_merge", "first_gift"};
    flags.GenerateWithKeys(true, keys);
    CHECK_FALSE(flags.IsCompletedKey("first_merge"));
    CHECK(flags.IsCompletedKey("first_gift"));
    flags.CompleteByKey("FIRST_MERGE");
    CHECK_FALSE(flags.IsCompletedKey("first_merge"));
}

TEST_CASE("a flag that an older game kept on the device moves into the player's state") {
    TestFolder folder;
    auto& device = Preferences::Plain();
    device.Set("seen_shop", 1);
    device.Set("seen_map", 2);
    OneTimeFlags flags;
    const std::string_view keys[] = {"seen_shop", "seen_map", "seen_album"};
    flags.GenerateWithKeys(true, keys);
    CHECK(flags.IsCompletedKey("seen_shop"));
    CHECK_FALSE(flags.IsCompletedKey("seen_map"));
    CHECK(flags.IsCompletedKey("seen_album"));
    CHECK_FALSE(device.Has("seen_shop"));
}

TEST_CASE("players who start over keep what they bought") {
    auto state = AdvancedPlayer();
    auto before = state;
    state.ResetUser();
    CHECK(state.PlayerId == before.PlayerId);
    CHECK(state.StoreSaveData == before.StoreSaveData);
    CHECK(state.UserBalance == before.UserBalance);
    CHECK(state.DailyChallengeSaveData == before.DailyChallengeSaveData);
    CHECK(state.BoardSaveData == BoardSaveData());
    CHECK(state.PlayerHistory.VersionHistory.empty());
    CHECK(state.PlayerHistory.UserCreationTime == state.UpdateTimeUtc);
}

template <class F> static double BestMilliseconds(F&& work) {
    double best = 1e9;
    for (int i = 0; i < 50; ++i) {
        auto start = std::chrono::steady_clock::now();
        work();
        best =
            std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    return best / Slowness();
}

TEST_CASE("the state of an advanced player is written and read quickly" * doctest::test_suite("speed") *
          doctest::skip()) {
    auto state = AdvancedPlayer();
    auto bytes = ToBytes(state);
    double write = BestMilliseconds([&] { (void)ToBytes(state); });
    double read = BestMilliseconds([&] { (void)FromBytes<GameState>(bytes); });
    std::cout << "game state: written in " << write << " ms, at most 0.024; read in " << read << " ms, at most 0.075\n";
    CHECK(write <= 0.024);
    CHECK(read <= 0.075);
}
