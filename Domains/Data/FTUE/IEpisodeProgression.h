#pragma once

// Changes the lessons' settings with the player's episode, and delays some of its tasks.
class IEpisodeProgression {
public:
    virtual ~IEpisodeProgression() = default;
    // The task that has to be done before this one appears. 0: none.
    virtual int32_t GetTriggerOfTask(int32_t episodeId, int32_t optionId) const = 0;
    virtual void SetCaseDifficulty(int32_t episodeId) = 0; // keeps the last difficulty if the episode has none
    // Cases that gave only one collection until this task now give everything. 0: no task is left.
    virtual void InvalidateCaseProgressionWithEpisode(int32_t episodeId, int32_t firstOpenOptionId) = 0;
};
