/*
 * Finds the next wheel by replaying the rows in ID order from the release episode. Each step
 * starts where the one before triggered, until a start matches the last spin. The first step
 * matches 0, as nothing was spun yet.
 */
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

static SpinWheelEpisodeProgression StepFrom(int32_t start, const SpinEpisodeWheelConfig& row, SpinWheelType type) {
    int32_t trigger = start + row.EpisodesInterval;
    return {row.Id, type, start, trigger, trigger - row.Alert};
}

std::optional<SpinWheelEpisodeProgression> NextWheel(std::vector<SpinEpisodeWheelConfig> rows, int32_t releaseEpisodeId,
                                                     int32_t episodeId, int32_t lastSpinEpisodeId) {
    if (episodeId < releaseEpisodeId) return {};
    std::ranges::sort(rows, {}, &SpinEpisodeWheelConfig::Id);
    int32_t start = releaseEpisodeId;
    for (auto& row : rows) {
        int32_t wheels = row.Spins.value_or(start == releaseEpisodeId ? 1 : 0); // an endless row also brings the first
        for (int32_t i = 0; i < wheels; ++i, start += row.EpisodesInterval) {
            bool isFirst = start == releaseEpisodeId;
            if (lastSpinEpisodeId == (isFirst ? 0 : start))
                return StepFrom(start, row, isFirst ? SpinWheelType::Ftue : SpinWheelType::Episodes);
        }
    }
    // The last spin is on no planned start: it came late, for example, or the planned wheels are
    // used up. The endless row then counts from the spin itself: spun in 9 with an interval of 6,
    // the next wheel waits from 15.
    auto endless = std::ranges::find_if(rows, [](auto& row) { return !row.Spins; });
    if (endless == rows.end() || lastSpinEpisodeId == 0 || lastSpinEpisodeId > episodeId) return {};
    return StepFrom(lastSpinEpisodeId, *endless, SpinWheelType::Episodes);
}
