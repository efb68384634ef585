#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

static constexpr int32_t FirstRow = 1;

static SpinWheelEpisodeProgression StepFrom(int32_t start, const SpinEpisodeWheelConfig& row) {
    int32_t trigger = start + row.EpisodesInterval;
    return {row.Id, row.Id == FirstRow ? SpinWheelType::Ftue : SpinWheelType::Episodes, start, trigger,
            trigger - row.Alert};
}

std::optional<SpinWheelEpisodeProgression> NextWheel(std::vector<SpinEpisodeWheelConfig> rows, int32_t releaseEpisodeId,
                                                     int32_t episodeId, int32_t lastSpinEpisodeId) {
    if (episodeId < releaseEpisodeId) return {};
    std::ranges::sort(rows, {}, &SpinEpisodeWheelConfig::Id);
    int32_t start = releaseEpisodeId;
    for (auto& row : rows)
        for (int32_t i = 0; i < row.Spins.value_or(0); ++i) {
            auto step = StepFrom(start, row);
            bool isFirst = step.SpinWheelType == SpinWheelType::Ftue;
            if (isFirst ? lastSpinEpisodeId == 0 : lastSpinEpisodeId == start) return step;
            start = step.TriggerEpisodeId;
        }
    auto endless = std::ranges::find_if(rows, [](auto& row) { return !row.Spins; });
    if (endless == rows.end() || lastSpinEpisodeId == 0 || lastSpinEpisodeId > episodeId) return {};
    auto step = StepFrom(lastSpinEpisodeId, *endless);
    step.SpinWheelType = SpinWheelType::Episodes;
    return step;
}
