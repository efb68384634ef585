#pragma once
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"
#include "Domains/Story/Views/SoftImage.h"
#include "engine/core/Random.h"

// Somebody who is there: breathes, blinks, leans in to speak and changes faces softly.
class StoryPerson : public Component {
public:
    void Speak(const StoryDialogueConfig& line);
    void SetLight(Color color);
    void Leave(); // and lets go of the pictures
    void Created() override;
    void Enabled() override;
    DESIGN(Component, _body, _face, _lids)

    static std::string PictureOf(const StoryDialogueConfig& line); // as large as the kind of scene needs it
    static std::string LidsOf(const StoryDialogueConfig& line) { return PictureOf(line) + "-blink"; }

private:
    void Blink();

    Ref<Object> _body;    // what breathes, standing on its lower edge
    Ref<SoftImage> _face; // all of the person, with one of the faces
    Ref<Image> _lids;     // the same with closed eyes, and nothing but these
    int32_t _who = 0;
    Random _random;
    Running _leaning, _blinking;
};
