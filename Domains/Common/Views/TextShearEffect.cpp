#include "engine/scene/Widgets/Label.h"

namespace {

// Slants a text, as if it were written in a hurry.
class TextShearEffect : public Component {
    void Enabled() override { ApplyShearEffect(); }
    void Disabled() override { _tmpText->SetSlant({}); }
    void ApplyShearEffect() { _tmpText->SetSlant({_horizontalShearAngle, _verticalShearAngle}); }
    Ref<Label> _tmpText;
    float _horizontalShearAngle = 0, _verticalShearAngle = 0; // degrees
    DESIGN(Component, _tmpText, _horizontalShearAngle, _verticalShearAngle)
};

} // namespace

COMPONENT(TextShearEffect)
