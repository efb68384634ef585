#pragma once
#include "engine/scene/Moves.h"

namespace engine {

// A movement by its name in templates/motions.xml, where designers tune them: Play(Motion("pop", badge)). It is told
// against how the object rests, and comes back to that, however many follow each other. `after` keeps it at its first
// picture for so long; `seconds` stretches it to another length.
Tween Motion(const std::string& name, Target what, float after = 0, float seconds = 0);

} // namespace engine
