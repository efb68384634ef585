#pragma once
#include "engine/scene/Fields.h"

// Shakes its object, because something isn't possible or to draw attention to it.
class PunchPositionAnimation : public Component {
public:
    void Punch();
    bool IsAnimating() const { return _running.Active(); }
    DESIGN(Component, _punchValues, _duration, _ease, _vibration, _elasticity, &PunchPositionAnimation::Punch)

private:
    Vec2 _punchValues{12, 0};
    float _duration = 0.4f; // seconds
    Ease _ease = Ease::Linear;
    int _vibration = 10;
    float _elasticity = 1;
    Running _running;
};
