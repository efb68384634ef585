/*
 * Turns its object at a steady rate and keeps the angle below a full turn: 370 degrees become 10.
 */
#include "engine/scene/Fields.h"

namespace {

class RotateOverTime : public Component {
    void Update(float seconds) override {
        GetObject().SetRotation(std::fmod(GetObject().Rotation() + _degreesPerSecond * seconds, 360.f));
    }
    float _degreesPerSecond = 45;
    DESIGN(Component, _degreesPerSecond)
};

} // namespace

COMPONENT(RotateOverTime)
