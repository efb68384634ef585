#pragma once
#include "Domains/Data/Assets/AddressableUiImage.h"

// A picture that fades softly into the next one, for the faces and places of a story.
class SoftImage : public AddressableUiImage {
public:
    void TurnInto(const std::string& picture, float seconds = 0.25f);
    void Draw(DrawList& list, const DrawContext& context) override;

private:
    void Await() override;
    void Arrive(const Sprite* sprite, bool isLate) override;

    const Sprite* _before = nullptr;
    float _seconds = 0, _part = 1; // how far the new picture has faded in, 0 to 1
    Running _turning;
};
