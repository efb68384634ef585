#pragma once
#include "engine/scene/Moves.h"

namespace engine {

// Plays a movement from templates/motions.xml, where designers tune them: Play(Motion("pop", badge)). The movement
// is relative to how the object rests, and the object always returns there, even if many movements follow each other.
// `after` holds the first moment for so many seconds. `seconds` stretches the movement to another length.
Tween Motion(const std::string& name, Target what, float after = 0, float seconds = 0);

} // namespace engine
