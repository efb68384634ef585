#pragma once
#include "engine/core/Record.h"

ENUM(StoryDialogueType, FullScreen AS("Fullscreen"), Conversation AS("Conversation"))

// What may start a story.
ENUM(StoryTriggerType, SketchBookSketchDesigned AS("sb_option_completed"),
     SketchBookOutfitCompleted AS("outfit_complete"), SketchBookCompleted AS("sb_complete"),
     SketchBookStarted AS("sb_started"), EpisodeStarted AS("episode_started"))

// Where the speech box is in a full-screen story.
ENUM(StoryBubbleLocationType, Top = 1, Middle, Bottom)

// One line of a story.
struct StoryDialogueConfig {
    int32_t StoryId = 0;
    int32_t TextId = 0; // gives the order of the lines
    StoryDialogueType DialogueType{};
    int32_t CharacterId = 0;
    int32_t CharacterOptionId = 0; // which face the character makes
    int32_t BackgroundId = 0;
    std::string DialogueText;
    StoryBubbleLocationType BubbleLocation{};

    FIELDS(StoryId, TextId, DialogueType, CharacterId, CharacterOptionId, BackgroundId, DialogueText, BubbleLocation)
    bool operator==(const StoryDialogueConfig&) const = default;

    // Pictures, below the folder "story/".
    std::string DialogTypeAssetPath() const {
        if (DialogueType == StoryDialogueType::FullScreen) return "full_screen";
        return DialogueType == StoryDialogueType::Conversation ? "text_boxes" : "unknown";
    }
    std::string DialogCharacterAssetPath() const {
        return "characters/" + DialogTypeAssetPath() + "/" + std::to_string(CharacterId) + "_" +
               std::to_string(CharacterOptionId) + ".png";
    }
    std::string BackgroundAssetPath() const { return "backgrounds/" + std::to_string(BackgroundId) + ".jpg"; }
};

struct StoryTriggerConfig {
    int32_t StoryId = 0;
    StoryTriggerType TriggerType{};
    int32_t TriggerValue = 0; // id of the sketch, outfit, sketchbook or episode
    std::optional<int32_t> MinEpisodeId;
    FIELDS(StoryId, TriggerType, TriggerValue, MinEpisodeId)
    bool operator==(const StoryTriggerConfig&) const = default;
};

struct StoryCharacterConfig {
    int32_t CharacterId = 0;
    std::string CharacterName;
    FIELDS(CharacterId AS("id"), CharacterName AS("n"))
    bool operator==(const StoryCharacterConfig&) const = default;
};

struct StorylineConfiguration {
    std::vector<StoryDialogueConfig> StoryDialogues;
    std::vector<StoryTriggerConfig> StoryTriggers;
    std::vector<StoryCharacterConfig> StoryCharacters;
    FIELDS(StoryDialogues, StoryTriggers, StoryCharacters)
    bool operator==(const StorylineConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<StorylineConfiguration>(); // compiled once, with its sheet
