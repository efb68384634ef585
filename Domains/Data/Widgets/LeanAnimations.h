#pragma once
#include "engine/scene/Fields.h"

// A movement of this object that other components start, like a bump or a pulse.
class LeanAnimations : public Component {
public:
    void Scale() { Scale({}); }
    void Scale(std::function<void()> onComplete);
    void StopAnimation(); // also restores the object's size

    void Created() override { _rest = GetObject().Scale(); }
    void Start() override;
    DESIGN(Component, _motion, _times, _autoPlay, &LeanAnimations::StopAnimation)

private:
    std::string _motion = "bump"; // see templates/motions.xml
    int _times = 1;               // -1: repeats until it is stopped
    bool _autoPlay = false;
    Vec2 _rest;
    Running _running;
};
