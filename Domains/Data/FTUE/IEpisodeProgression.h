#pragma once

// The lessons follow the player's episode, and hold back some of its tasks.
class IEpisodeProgression {
public:
    virtual ~IEpisodeProgression() = default;
    // The task that has to be done before this one shows; 0: none.
    virtual int32_t GetTriggerOfTask(int32_t episodeId, int32_t optionId) const = 0;
    virtual void SetCaseDifficulty(int32_t episodeId) = 0; // an episode without one of its own keeps the current one
    // Cases that were held to one collection until this task are free; 0: no task is left.
    virtual void InvalidateCaseProgressionWithEpisode(int32_t episodeId, int32_t firstOpenOptionId) = 0;
};
