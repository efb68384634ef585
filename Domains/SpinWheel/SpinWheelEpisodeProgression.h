#pragma once
#include "Domains/Data/SpinWheel/Configs/SpinWheelConfiguration.h"

// The episodes from one wheel to the next.
struct SpinWheelEpisodeProgression {
    int32_t ConfigId = 0;
    ::SpinWheelType SpinWheelType{};
    int32_t StartEpisodeId = 0;   // the episode of the last wheel
    int32_t TriggerEpisodeId = 0; // from this episode on, the wheel is waiting
    int32_t AlertEpisodeId = 0;
    bool operator==(const SpinWheelEpisodeProgression&) const = default;

    bool IsValid() const {
        return ConfigId >= 1 && SpinWheelType != SpinWheelType::None && StartEpisodeId >= 1 &&
               StartEpisodeId < AlertEpisodeId && AlertEpisodeId < TriggerEpisodeId;
    }
    int32_t GetTotalEpisodesToComplete() const { return IsValid() ? TriggerEpisodeId - StartEpisodeId : 0; }
    int32_t GetTotalCompletedEpisodes(int32_t episodeId) const {
        return std::clamp(episodeId - StartEpisodeId, 0, GetTotalEpisodesToComplete());
    }
    int32_t GetEpisodesLeftToComplete(int32_t episodeId) const {
        return GetTotalEpisodesToComplete() - GetTotalCompletedEpisodes(episodeId);
    }
    float GetProgressionPercentage(int32_t episodeId) const {
        return IsValid() ? float(GetTotalCompletedEpisodes(episodeId)) / float(GetTotalEpisodesToComplete()) : 0;
    }
};

// The wheel after the spin in episode `lastSpinEpisodeId`, which is 0 before the first spin. The rows count from the
// episode in which wheels are introduced.
std::optional<SpinWheelEpisodeProgression> NextWheel(std::vector<SpinEpisodeWheelConfig> rows, int32_t releaseEpisodeId,
                                                     int32_t episodeId, int32_t lastSpinEpisodeId);
