#include "Domains/Challenge/ChallengeRules.h"

namespace {
constexpr int64_t Now = 1'000, End = 2'000;

DailyChallengeSaveState Challenge() {
    return {.Id = 3,
            .ExpiryTimestamp = End,
            .Challenges = {{.Id = 3, .OptionId = 1, .ChallengeType = ChallengeType::CompleteMerges, .Target = 10},
                           {.Id = 3, .OptionId = 2, .ChallengeType = ChallengeType::CompleteMerges, .Target = 12}}};
}
} // namespace

TEST_CASE("each task of a challenge is paid once, and then the chest opens") {
    using namespace ChallengeRules;
    auto challenge = Challenge();
    CHECK(!Advance(challenge, ChallengeType::CompleteMerges, 8, Now));
    CHECK(!Advance(challenge, ChallengeType::CollectCoins, 8, Now));
    CHECK(!Advance(challenge, ChallengeType::CompleteMerges, -1, Now));
    CHECK(!ClaimOption(challenge, 1));
    CHECK(Advance(challenge, ChallengeType::CompleteMerges, 2'000'000'000, Now));
    CHECK(challenge.Challenges[0].Progress == 10);
    CHECK(CompletedTasks(challenge) == 2);
    CHECK(!Advance(challenge, ChallengeType::CompleteMerges, 5, Now));
    CHECK(ClaimOption(challenge, 1));
    CHECK(!ClaimOption(challenge, 1));
    CHECK(!Claim(challenge));
    CHECK(ClaimOption(challenge, 2));
    CHECK(Claim(challenge));
    CHECK(!Claim(challenge));
}

TEST_CASE("an expired challenge counts nothing more, but still pays what was reached") {
    auto challenge = Challenge();
    ChallengeRules::Advance(challenge, ChallengeType::CompleteMerges, 10, End - 1);
    CHECK(!ChallengeRules::Advance(challenge, ChallengeType::CompleteMerges, 10, End));
    CHECK(ChallengeRules::ClaimOption(challenge, 1));
    CHECK(!ChallengeRules::ClaimOption(challenge, 2));
}

TEST_CASE("open tasks that have become impossible ask for something else, and begin again") {
    using enum ChallengeType;
    std::vector<DailyChallengeSaveItem> tasks = {
        {.ChallengeType = CompleteTasks, .Progress = 2, .Target = 2, .State = ChallengeState::Claimed},
        {.ChallengeType = SpawnItems, .Progress = 7, .Target = 90},
        {.ChallengeType = SmashPiggy, .Progress = 1, .Target = 2, .VisualProgress = 1}};
    auto expected = tasks;
    expected[2] = {.ChallengeType = DesignSketches, .Target = 1};
    ChallengeRules::LeaveOutPiggy(tasks);
    CHECK(tasks == expected);
    expected[2] = {.ChallengeType = CollectCoins, .Target = 100};
    ChallengeRules::LeaveOutClients(tasks, {{SpawnItems, 60}, {CollectCoins, 100}});
    CHECK(tasks == expected);
}

TEST_CASE("the next challenge may have any higher id") {
    DailyChallengeConfiguration configuration;
    CHECK(ChallengeRules::NextId(configuration, 0) == 0);
    configuration.DailyChallengesConfigs = {{.Id = 4}, {.Id = 1}, {.Id = 2}, {.Id = 3}};
    configuration.DailyChallengesOptions = {{.Id = 1}, {.Id = 2}, {.Id = 4}}; // challenge 3 has no tasks
    for (auto [id, next] : {std::pair{0, 1}, {1, 2}, {2, 4}, {4, 1}, {9, 1}})
        CHECK(ChallengeRules::NextId(configuration, id) == next);
}

TEST_CASE("a task never asks for more than is left to sketch") {
    ChallengeOptionSetting task{.TargetAmount = 6, .Coins = 90, .ItemRewards = {{.Rank = 1, .Amount = 5}}};
    for (auto [left, target, coins, items] : {std::tuple{9, 6, 90, 5}, {6, 6, 90, 5}, {3, 3, 45, 3}, {1, 1, 15, 1}}) {
        auto scaled = ChallengeRules::ScaledTo(task, left);
        CHECK(scaled.TargetAmount == target);
        CHECK(scaled.Coins == coins);
        CHECK(scaled.ItemRewards[0].Amount == items);
    }
    task.TargetAmount = 13;
    CHECK(ChallengeRules::ScaledTo(task, 7).TargetAmount == 7);
    task.TargetAmount = 5;
    CHECK(ChallengeRules::ForPiggy(task, Decimal::FromDouble(0.4)).TargetAmount == 2);
}
