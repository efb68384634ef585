#include "engine/scene/Widgets/Label.h"

namespace {

// Lays a text on an arc.
class TMPCurvedText : public Component {
    void Enabled() override { _textComponent->SetBend(_radius); }
    void Disabled() override { _textComponent->SetBend(0); }
    Ref<Label> _textComponent;
    float _radius = 1000; // the arc's radius in units. Negative: its ends are higher than its middle
    DESIGN(Component, _textComponent, _radius)
};

} // namespace

COMPONENT(TMPCurvedText)
