#pragma once
#include "engine/scene/Fields.h"

ENUM(CameraAspectType, MaintainAspectRatio, BestPixelPerfectFit)

// Keeps its object in the largest middle part of the screen that has the target's shape. The second way enlarges the
// target by whole numbers only.
class LetterBoxer : public Component {
public:
    static Rect Viewport(Vec2 screen, Vec2 target, CameraAspectType aspectType); // in parts of the screen
    void Created() override;
    DESIGN(Component, _target, _aspectType)

private:
    void Fit();
    Vec2 _target{1280, 720}; // pixels
    CameraAspectType _aspectType{};
};
