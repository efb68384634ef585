#include "Domains/Data/Tasks/TaskRequirementProgressState.h"
#include "Domains/Tasks/Tests/Studio.h"

using enum ItemCollectionType;

namespace {
TaskSetting Wants(int32_t option, std::vector<std::pair<ItemCollectionType, int32_t>> items, uint32_t coins = 10) {
    TaskSetting task{.EpisodeId = 1,
                     .OptionId = option,
                     .ItemDepartmentType = ItemDepartmentType::Outfit,
                     .CoinsRewards = coins,
                     .XpRewards = 5};
    task.CollectionTypesOverrides.emplace();
    task.RequiredTaskItemsConfig.emplace();
    for (auto [collection, rank] : items) {
        task.CollectionTypesOverrides->push_back(collection);
        task.RequiredTaskItemsConfig->push_back({rank, 3}); // each entry is one item, whatever its amount
    }
    return task;
}

// Two episodes. The first has three tasks: a shirt of rank 1, two of them, and a shirt of rank 2 that appears after the
// first task.
struct Episode : GameRules {
    Owner Me;
    std::string Told;
    std::optional<TaskController> Controller;

    Episode() {
        EpisodeSettings first{.EpisodeId = 1,
                              .TaskSettings = {Wants(1, {{Shirts, 1}}), Wants(2, {{Shirts, 1}, {Shirts, 1}}, 40),
                                               Wants(3, {{Shirts, 2}})},
                              .RewardsSetting = {{1, 1, {{{1401, 2}, {1502, 1}}}, 0, 2}, {1, 2, {{}}, 0, 9}}};
        EpisodeSettings second{.EpisodeId = 2, .TaskSettings = {Wants(1, {{Pants, 1}})}};
        Episodes.Load({{first, second, {.EpisodeId = 3}}});
        Triggers = {{3, 1}};
        LoadPlayer();
        Controller.emplace();
        Controller->ShowEpisodeTasks();
        TasksObserver::AddListener<TaskEvent::TasksProgress>(&Me, [this](auto&) { Told += "progress, "; });
        TasksObserver::AddListener<TaskEvent::TaskCompleted>(
            &Me, [this](auto& task) { Told += "completed " + std::to_string(task.OptionId) + ", "; });
        TasksObserver::AddListener<TaskEvent::EpisodeCompleted>(
            &Me, [this](int32_t id) { Told += "episode over " + std::to_string(id) + ", "; });
        Me.Listen(Tasks.OnActiveEpisodeChanged, [this](int32_t id) { Told += "now " + std::to_string(id) + ", "; });
        TasksObserver::AddListener<TaskEvent::EpisodeStarted>(
            &Me, [this](int32_t id) { Told += "started " + std::to_string(id) + ", "; });
    }
    bool Claim(int32_t option, uint32_t coins = 0) { return Controller->ProcessTaskComplete(option, coins); }
};
} // namespace

TEST_CASE_FIXTURE(GameRules, "a task finds its items in the catalogue") {
    struct Row {
        std::vector<std::pair<ItemCollectionType, int32_t>> Wanted;
        std::vector<int32_t> Ids; // 0: any item of the department except cases
    };
    const Row rows[] = {{{{Shirts, 3}}, {1403}},
                        {{{Sneakers, 2}, {Shirts, 1}}, {1702, 1401}}, // a task may want things of several departments
                        {{{None, 8}}, {0}},
                        {{{Wallets, 8}}, {0}},
                        {{{Shirts, 20}}, {}}};
    EpisodeSettings settings{.EpisodeId = 7};
    for (auto& row : rows) settings.TaskSettings.push_back(Wants(int32_t(settings.TaskSettings.size()), row.Wanted));
    settings.RewardsSetting = {{7, 1, {{{1401, 2}, {4711, 1}}}, 3, 2}, {7, 2, {{{1502, 1}}}, 7, 3}};
    LogCatcher log;
    // An episode without tasks.
    CHECK_THROWS(Episodes.Load({{{.EpisodeId = 7, .RewardsSetting = settings.RewardsSetting}}}));
    Episodes.Load({{settings}});
    SavedTasks.CurrentEpisodeId = 7;
    LoadPlayer();
    auto* episode = Tasks.CurrentEpisodeConfig();
    REQUIRE(episode);
    CHECK(episode->EpisodeNameDisplay == "Episode 7");
    for (size_t i = 0; i < std::size(rows); ++i) {
        CAPTURE(i);
        auto ids = episode->TaskRequirements[i].NeededItemIds;
        REQUIRE(ids.size() == rows[i].Ids.size());
        for (size_t k = 0; k < ids.size(); ++k) {
            if (rows[i].Ids[k]) CHECK(ids[k] == rows[i].Ids[k]);
            else CHECK((ids[k] == 1408 || ids[k] == 1508));
        }
    }
    CHECK(log.Lines().size() == 2); // rank 20 and an unknown reward don't exist
    CHECK(episode->TaskRewards.size() == 2);
    CHECK(episode->RvItemType == ItemCollectionGroupType::Energy);
    CHECK(Tasks.CalculateRvRewardForEpisode(7)->ItemConfigData->Rank == 3);
}

TEST_CASE_FIXTURE(Episode, "tasks know what they need and what is there") {
    CHECK(Tasks.GetCurrentEpisodeNeededItems() == std::vector<int32_t>{1401}); // the third task is still hidden
    CHECK(FirstOpenTask == 1);
    Put(1401, {0, 0});
    Put(1304, {1, 0});
    auto states = Tasks.GetCurrentEpisodeTasksProgressStates();
    CHECK(states[0].TaskReadyStatus == ItemTaskReadyStatus::Ready);
    CHECK(states[1].TaskReadyStatus == ItemTaskReadyStatus::NotReady);
    CHECK(states[1].NeededItemIds == std::vector<int32_t>{1401, 1401});
    CHECK(Tasks.GetGridCasesForActiveTasks().size() == 1);
    TasksObserver::FireEvent<TaskEvent::TaskVerifyAvailableItems>();
    CHECK(Controller->AvailableItems() == std::map<int32_t, int32_t>{{1304, 1}, {1401, 1}});
    CHECK(Board.GetItemAt({0, 0})->TaskReadyStatus() == ItemTaskReadyStatus::PartiallyReady); // the later task's mark
    CHECK(Claim(1));
    CHECK(FirstOpenTask == 2);
    CHECK(Tasks.IsNeeded(1402));
    CHECK(!Tasks.IsLastTaskInEpisode(2));
}

TEST_CASE_FIXTURE(Episode, "a task can be completed once, and only with all its items") {
    CHECK(!Claim(1));
    Put(1401, {3, 3});
    Wardrobe.AddStorageItem({.ID = 1401, .CurrentTime = 1});
    Wardrobe.AddStorageItem({.ID = 1401, .CurrentTime = 2});
    Told.clear();
    CHECK(Claim(2, 80));
    CHECK(Told == "progress, completed 2, progress, ");
    CHECK(Board.GridItemsCount() == 0);
    REQUIRE(Wardrobe.StorageItems().size() == 1); // the newest one was used
    CHECK(Wardrobe.StorageItems()[0].CurrentTime == 1);
    CHECK(Amount(CurrencyType::Coins) == 80);
    CHECK(Amount(CurrencyType::Xp) == 5);
    CHECK(Saves == std::vector<std::string>{"Task Completed - Remove from Storage", "Task Completed"});
    CHECK(!Claim(2));
    CHECK(!Claim(99));
    // A listener of the payment can't complete the same task again.
    Me.Listen(Bank.OnCurrencyUpdated, [this](CurrencyType, int32_t) { CHECK(!Claim(1)); });
    Put(1502, {0, 0});
    Board.SelectItem(Int2{0, 0}, true);
    CHECK(Claim(1));
    CHECK(!Board.SelectedItem()); // otherwise, one tap would use it
    CHECK(Amount(CurrencyType::Coins) == 90);
}

TEST_CASE_FIXTURE(Episode, "all ready tasks can be completed at once, for twice their coins") {
    for (int32_t i = 0; i < 3; ++i) Put(1401, {i, 0});
    Put(1402, {0, 1}); // for the third task, which appears only after the first two
    Controller->ProcessReadyTasks(2);
    CHECK(Tasks.CompletedTasks() == std::set{1, 2});
    CHECK(Amount(CurrencyType::Coins) == 2 * (10 + 40));
}

TEST_CASE_FIXTURE(Episode, "new orders in an update don't take away a chest that was earned") {
    for (bool servedAll : {false, true}) {
        CAPTURE(servedAll);
        SavedTasks.CurrentDepartmentTasks.resize(2); // the third one is new
        SavedTasks.CompletedTasks = servedAll ? std::set{1, 2} : std::set{1};
        Tasks.LoadSavedData(SavedTasks);
        CHECK(Tasks.CurrentDepartmentTasks().size() == 3);
        CHECK(Controller->IsEpisodeComplete() == servedAll);
    }
}

TEST_CASE_FIXTURE(Episode, "an episode ends once and the next one begins") {
    for (int32_t i = 0; i < 3; ++i) Put(1401, {i, 0});
    Put(1402, {0, 1});
    CHECK(Claim(1));
    CHECK(Claim(2));
    Controller->FinishedAllTasks(); // one task is left
    CHECK(Tasks.CurrentEpisodeId() == 1);
    CHECK(Claim(3));
    CHECK(Controller->IsEpisodeComplete());
    Told.clear();
    Controller->FinishedAllTasks();
    Controller->FinishedAllTasks(); // a second tap on the chest
    CHECK(WaitingGifts.UnclaimedGifts.Items == std::vector<int32_t>{1502, 1401, 1401});
    CHECK(Told == "episode over 1, now 2, started 2, progress, ");
    CHECK(Tasks.GetCurrentEpisodeNeededItems() == std::vector<int32_t>{1501});

    Put(1501, {0, 0});
    CHECK(Claim(1));
    Told.clear();
    Controller->FinishedAllTasks(); // after the last episode
    CHECK(Told == "episode over 2, now 3, started 3, ");
    CHECK(Tasks.CurrentDepartmentTasks().empty());
    Controller->FinishedAllTasks();
    CHECK(Tasks.CurrentEpisodeId() == 3);
    Controller.reset();
    TasksObserver::FireEvent<TaskEvent::TaskVerifyAvailableItems>();
}
