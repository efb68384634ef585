#include "engine/scene/Touchable.h"

namespace {

// Invisible, but takes all touches in its rectangle.
class TransparentRaycastTarget : public TouchBlocker {};

} // namespace

COMPONENT(TransparentRaycastTarget)
