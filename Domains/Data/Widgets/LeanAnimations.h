#pragma once
#include "engine/scene/Fields.h"

// A movement that others set off on this object: a bump, a pulse. Each begins from the object's own size.
class LeanAnimations : public Component {
public:
    void Scale() { Scale({}); }
    void Scale(std::function<void()> onComplete);
    void StopAnimation(); // back to its own size

    void Created() override { _rest = GetObject().Scale(); }
    void Start() override;
    DESIGN(Component, _motion, _times, _autoPlay, &LeanAnimations::StopAnimation)

private:
    std::string _motion = "bump"; // see templates/motions.xml
    int _times = 1;               // -1: until it is stopped
    bool _autoPlay = false;
    Vec2 _rest;
    Running _running;
};
