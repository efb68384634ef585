#pragma once
#include "engine/scene/Drawable.h"

namespace engine {

// The player's finger or mouse, in the world.
struct Touch {
    Vec2 Start, Position;
    Vec2 Moved; // since the last call
};

// A component that takes touches within its rectangle. What lies behind gets none, so an empty one serves as a blocker.
// A press ends with Released or, when the touch is taken over by a scroll view or the system, with Cancelled.
class Touchable : public Drawable {
public:
    virtual void Pressed(const Touch&) {}
    virtual void Dragged(const Touch&) {}
    virtual void Released(const Touch&) {}
    virtual void Cancelled() {}
    virtual void Tapped() {}      // after Released, when that was on it
    virtual void LongPressed() {} // held half a second without moving; no tap follows
    virtual bool TakesLongPress() const { return false; }

    // Whether it wants movements in that direction. One that doesn't passes them on to the first above it that does.
    virtual bool TakesDrag(Vec2) const { return false; }
    // A press on something below it; a moving scroll view stops.
    virtual void PressedBelow() {}
    bool TakesTouches() const final { return true; }
};

// Stops touches in its rectangle and does nothing.
class TouchBlocker : public Touchable {};

} // namespace engine
