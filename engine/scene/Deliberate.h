#pragma once
#include "engine/scene/Fields.h"

namespace engine {

// Marks a button that players must not hit by accident, because it costs something, starts a video or answers a
// question for good. See Pointer::LockBriefly.
class Deliberate : public Component {};

} // namespace engine
