#pragma once
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"
#include "Domains/Story/Views/SoftImage.h"
#include "engine/core/Random.h"

// A person in a story, who breathes, blinks, leans in to speak and changes faces softly.
class StoryPerson : public Component {
public:
    void Speak(const StoryDialogueConfig& line);
    void SetLight(Color color);
    void Leave(); // also releases the pictures
    void Created() override;
    void Enabled() override;
    DESIGN(Component, _body, _face, _lids)

    static std::string PictureOf(const StoryDialogueConfig& line); // smaller for a chat
    static std::string LidsOf(const StoryDialogueConfig& line) { return PictureOf(line) + "-blink"; }

private:
    void Blink();

    Ref<Object> _body;    // the breathing part, which grows from its lower edge
    Ref<SoftImage> _face; // the whole person with one of the faces
    Ref<Image> _lids;     // only the closed eyes
    int32_t _who = 0;
    Random _random;
    Running _leaning, _blinking;
};
