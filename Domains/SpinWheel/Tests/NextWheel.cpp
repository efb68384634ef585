/*
 * Checks the way from wheel to wheel: single steps against a table, whole runs of a player who
 * spins at once, and the bounds of the progress numbers. The first two tests release wheels in
 * episode 5.
 */
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

TEST_CASE("each lucky wheel is followed by the next one, even if it was spun late") {
    // Given out of order, as NextWheel has to sort them by ID. The planned starts are 5, 8 and 12;
    // row 3 has no number of spins and goes on from 16.
    const std::vector<SpinEpisodeWheelConfig> rows = {{3, {}, 6, 2}, {1, 1, 3, 1}, {2, 2, 4, 2}};
    struct Case {
        int32_t Episode, LastSpin, Start, Trigger, Alert; // Start 0: no wheel
    };
    // The last case was spun in 9 instead of 8, so it leaves the planned starts and takes the
    // endless row: 9 + 6 = 15, with the alert 2 earlier.
    for (auto& [episode, lastSpin, start, trigger, alert] : {Case{4, 0, 0, 0, 0},
                                                             {5, 0, 5, 8, 7},
                                                             {11, 0, 5, 8, 7},
                                                             {10, 8, 8, 12, 10},
                                                             {15, 8, 8, 12, 10},
                                                             {13, 12, 12, 16, 14},
                                                             {16, 16, 16, 22, 20},
                                                             {17, 16, 16, 22, 20},
                                                             {10, 9, 9, 15, 13}}) {
        CAPTURE(episode);
        CAPTURE(lastSpin);
        auto wheel = NextWheel(rows, 5, episode, lastSpin);
        CHECK(wheel.has_value() == (start > 0));
        if (!wheel) continue;
        CHECK(wheel->StartEpisodeId == start);
        CHECK(wheel->TriggerEpisodeId == trigger);
        CHECK(wheel->AlertEpisodeId == alert);
        CHECK(wheel->SpinWheelType == (start == 5 ? SpinWheelType::Ftue : SpinWheelType::Episodes));
    }
}

TEST_CASE("a single row brings all the wheels that it promises") {
    // With an interval of 2, the endless row triggers in 7, 9 and so on up to 99, the last episode
    // of the loop. Three spins trigger in 7, 9 and 11, and then none follows.
    for (auto [spins, last] : {std::pair(std::optional<int32_t>(), 99), {3, 11}}) {
        int32_t spun = 0;
        for (int32_t episode = 5; episode < 100; ++episode)
            if (auto wheel = NextWheel({{1, spins, 2, 1}}, 5, episode, spun);
                wheel && episode == wheel->TriggerEpisodeId) {
                CHECK(wheel->SpinWheelType == (spun ? SpinWheelType::Episodes : SpinWheelType::Ftue));
                spun = episode;
            }
        CHECK(spun == last);
    }
}

TEST_CASE("the progress to a wheel never exceeds its episodes") {
    SpinWheelEpisodeProgression way{2, SpinWheelType::Episodes, 10, 13, 12};
    for (auto [episode, done] : {std::pair{9, 0}, {10, 0}, {11, 1}, {13, 3}, {20, 3}}) {
        CHECK(way.GetTotalCompletedEpisodes(episode) == done);
        CHECK(way.GetEpisodesLeftToComplete(episode) == 3 - done);
        CHECK(way.GetProgressionPercentage(episode) == doctest::Approx(float(done) / 3));
    }
    // An alert in the start episode makes the step invalid, so the total is 0 and the percentage
    // must not divide by it.
    way.AlertEpisodeId = 10;
    CHECK(way.GetTotalEpisodesToComplete() == 0);
    CHECK(way.GetProgressionPercentage(11) == 0);
}
