#include "engine/scene/Fields.h"

namespace {

// Calls what a template lists when another component calls Play().
class PlayEvent : public Component {
    void Play() { _onPlay(); }
    Calls _onPlay;
    DESIGN(Component, _onPlay, &PlayEvent::Play)
};

} // namespace

COMPONENT(PlayEvent)
