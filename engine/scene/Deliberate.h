#pragma once
#include "engine/scene/Fields.h"

namespace engine {

// Marks a button that players must not hit by accident, because it costs something, starts a video or answers a
// question for good. It ignores the second of two quick taps. See also Pointer::LockBriefly.
class Deliberate : public Component {};

} // namespace engine
