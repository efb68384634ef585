#include "engine/scene/Fields.h"

namespace {

// Calls what a template lists when the object appears.
class OnEnableEvent : public Component {
    void Enabled() override { _onEnable(); }
    Calls _onEnable;
    DESIGN(Component, _onEnable)
};

} // namespace

COMPONENT(OnEnableEvent)
