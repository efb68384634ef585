#include "Domains/Data/Tasks/Configs/EpisodeModifications.h"
#include "Domains/Data/Tasks/Configs/EpisodeOverrides.h"

static TasksConfiguration Episodes() {
    EpisodeSettings episode{.EpisodeId = 1, .RvItemRank = 2};
    for (int32_t option = 1; option <= 3; ++option)
        episode.TaskSettings.push_back({.EpisodeId = 1, .OptionId = option, .CoinsRewards = 10});
    episode.RewardsSetting = {{.EpisodeId = 1, .OptionId = 1, .ItemRewards = {{{85, 1}}}}};
    auto second = episode;
    second.EpisodeId = 2;
    return {{episode, second}};
}

TEST_CASE("an override contains changed values, a modification also new and removed tasks") {
    auto base = Episodes(), changed = base;
    CHECK(EpisodeUtils::GenerateOverrides(base, changed).EpisodeOverrides.empty());
    CHECK(EpisodeConfigurationUtils::GenerateModifications(base, changed).EpisodeModifications.empty());
    auto& episode = changed.EpisodeSettings[0];
    episode.TaskSettings[1].CoinsRewards = 15;
    episode.RewardsSetting[0].ItemRewards = {{{86, 2}}};
    episode.RvItemRank = 5;
    auto overridden = base;
    EpisodeUtils::ApplyTaskConfigurationOverrides(overridden, EpisodeUtils::GenerateOverrides(base, changed));
    CHECK(overridden == changed);

    episode.TaskSettings.erase(episode.TaskSettings.begin());
    episode.TaskSettings.push_back({.EpisodeId = 1, .OptionId = 4, .XpRewards = 3});
    auto modified = base;
    auto difference = EpisodeConfigurationUtils::GenerateModifications(base, changed);
    EpisodeConfigurationUtils::ApplyModifications(modified, difference);
    CHECK(modified == changed);

    difference.EpisodeModifications[0].TaskModifications.AddedTasks[0].XpRewards = 0;
    auto untouched = base;
    CHECK_THROWS_WITH(EpisodeConfigurationUtils::ApplyModifications(untouched, difference),
                      "Task 4 in episode 1 must have rewards");
    CHECK(untouched == base);
}
