#pragma once
#include "Domains/Data/Story/IStorylineDataProvider.h"

class StorylineDataProvider : public Service, public IStorylineDataProvider {
public:
    void LoadConfiguration(StorylineConfiguration config) override;
    int32_t GetTotalStoryCount() const override { return int32_t(_stories.size()); }
    std::vector<StoryDialogueConfig> GetDialogueConfigForStory(int32_t storyId) const override;
    std::vector<StoryTriggerConfig> GetStoryTriggersFromEpisode(int32_t episodeId) const override;
    std::string GetCharacterName(int32_t characterId) const override;

private:
    StorylineConfiguration _config;
    std::map<int32_t, std::vector<StoryDialogueConfig>> _stories;
};
