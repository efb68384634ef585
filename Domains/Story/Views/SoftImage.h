#pragma once
#include "engine/scene/Widgets/Image.h"

// A picture that turns softly into the next one: faces and places of a story.
class SoftImage : public Image {
public:
    void TurnInto(const Sprite* picture, float seconds = 0.25f);
    void Draw(DrawList& list, const DrawContext& context) override;

private:
    const Sprite* _before = nullptr;
    float _part = 1; // of the new one
    Running _turning;
};
