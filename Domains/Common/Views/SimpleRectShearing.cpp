#include "engine/scene/Fields.h"

namespace {

// Tilts its object and everything in it, like a note that is pinned on a little crookedly.
class SimpleRectShearing : public Component {
    void Created() override { ApplyShear(); }
    void ApplyShear() { GetObject().SetRotation(_shearAngle); }
    float _shearAngle = 30; // degrees
    DESIGN(Component, _shearAngle, &SimpleRectShearing::ApplyShear)
};

} // namespace

COMPONENT(SimpleRectShearing)
