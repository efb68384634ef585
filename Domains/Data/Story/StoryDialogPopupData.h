#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"

// The lines of one story.
class StoryDialogPopupData : public PopupData {
public:
    StoryDialogPopupData(std::vector<StoryDialogueConfig> dialogueConfigs, std::function<void()> onDialogComplete)
        : DialogueConfigs(std::move(dialogueConfigs)), OnDialogComplete(std::move(onDialogComplete)) {}
    std::vector<StoryDialogueConfig> DialogueConfigs;
    std::function<void()> OnDialogComplete; // called once, when the story closes; may be empty
};
