#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"

// One story, told step by step.
class StoryDialogPopupData : public PopupData {
public:
    StoryDialogPopupData(std::vector<StoryDialogueConfig> dialogueConfigs, std::function<void()> onDialogComplete)
        : DialogueConfigs(std::move(dialogueConfigs)), OnDialogComplete(std::move(onDialogComplete)) {}
    std::vector<StoryDialogueConfig> DialogueConfigs;
    std::function<void()> OnDialogComplete; // once, when it closes; may be empty
};
