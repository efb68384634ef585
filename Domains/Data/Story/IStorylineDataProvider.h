#pragma once
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"

// Every story of the game, and what may begin it.
class IStorylineDataProvider {
public:
    virtual ~IStorylineDataProvider() = default;
    virtual void LoadConfiguration(StorylineConfiguration config) = 0;
    virtual int32_t GetTotalStoryCount() const = 0; // stories without lines don't count
    // Its lines in the order they are told; none: there is no such story.
    virtual std::vector<StoryDialogueConfig> GetDialogueConfigForStory(int32_t storyId) const = 0;
    virtual std::vector<StoryTriggerConfig> GetStoryTriggersFromEpisode(int32_t episodeId) const = 0;
    virtual std::string GetCharacterName(int32_t characterId) const = 0;
};
