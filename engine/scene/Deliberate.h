#pragma once
#include "engine/scene/Fields.h"

namespace engine {

// Marks a button that players must not hit by accident, because it costs something, starts a video or answers a
// question for good. It answers a tap only 0.6 seconds after the last one there. See also Pointer::LockBriefly.
class Deliberate : public Component {};

} // namespace engine
