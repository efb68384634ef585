#pragma once
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"

// All stories, and the moments when they begin.
class IStorylineDataProvider {
public:
    virtual ~IStorylineDataProvider() = default;
    virtual void LoadConfiguration(StorylineConfiguration config) = 0;
    virtual int32_t GetTotalStoryCount() const = 0; // stories without lines don't count
    // The lines in their order. Empty if there is no such story.
    virtual std::vector<StoryDialogueConfig> GetDialogueConfigForStory(int32_t storyId) const = 0;
    virtual std::vector<StoryTriggerConfig> GetStoryTriggersFromEpisode(int32_t episodeId) const = 0;
    virtual std::string GetCharacterName(int32_t characterId) const = 0;
};
