/*
 * Keeps the storyline configuration and answers lookups from it. LoadConfiguration has to run
 * first, as it also groups the dialogue lines by story and sorts them by TextId.
 */
#include "Domains/Story/StorylineDataProvider.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

void StorylineDataProvider::LoadConfiguration(StorylineConfiguration config) {
    _config = std::move(config);
    // A second load replaces the stories. Without this, its lines would be added to the old ones.
    _stories.clear();
    for (auto& line : _config.StoryDialogues) _stories[line.StoryId].push_back(line);
    for (auto& [id, lines] : _stories) std::ranges::sort(lines, {}, &StoryDialogueConfig::TextId);
}

std::vector<StoryDialogueConfig> StorylineDataProvider::GetDialogueConfigForStory(int32_t storyId) const {
    auto story = _stories.find(storyId);
    // An unknown story gives an empty list, not an error, so callers can test for that.
    return story == _stories.end() ? std::vector<StoryDialogueConfig>() : story->second;
}

std::vector<StoryTriggerConfig> StorylineDataProvider::GetStoryTriggersFromEpisode(int32_t episodeId) const {
    auto triggers = _config.StoryTriggers;
    // A trigger without a minimum is compared with the episode itself and therefore stays. For
    // episode 5, a minimum of 6 is removed and a minimum of 5 is kept.
    std::erase_if(triggers, [&](auto& trigger) { return trigger.MinEpisodeId.value_or(episodeId) > episodeId; });
    return triggers;
}

std::string StorylineDataProvider::GetCharacterName(int32_t characterId) const {
    auto* character = FindBy(_config.StoryCharacters, &StoryCharacterConfig::CharacterId, characterId);
    return character ? character->CharacterName : "";
}
