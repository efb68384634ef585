#pragma once
#include "engine/scene/Fields.h"

ENUM(CameraAspectType, MaintainAspectRatio, BestPixelPerfectFit)

// Fits its object into the middle of the screen, as large as possible, in the shape of the target. BestPixelPerfectFit
// only enlarges the target by whole numbers.
class LetterBoxer : public Component {
public:
    static Rect Viewport(Vec2 screen, Vec2 target, CameraAspectType aspectType); // as parts of the screen, 0 to 1
    void Created() override;
    DESIGN(Component, _target, _aspectType)

private:
    void Fit();
    Vec2 _target{1280, 720}; // pixels
    CameraAspectType _aspectType{};
};
