#pragma once
#include "engine/scene/Drawable.h"

namespace engine {

// The player's finger or mouse, in the world.
struct Touch {
    Vec2 Start, Position;
    Vec2 Moved; // since the last call
};

// A component that takes touches within its rectangle. Objects behind it get none, so an empty Touchable serves as a
// blocker. A press ends with Released, or with Cancelled if a scroll view or the system takes over the touch.
class Touchable : public Drawable {
public:
    virtual void Pressed(const Touch&) {}
    virtual void Dragged(const Touch&) {}
    virtual void Released(const Touch&) {}
    virtual void Cancelled() {}
    virtual void Tapped() {}      // called after Released, if the finger was still on the object
    virtual void LongPressed() {} // called when the finger has rested for half a second. No tap follows
    virtual bool TakesLongPress() const { return false; }

    // True if it wants movements in that direction. Otherwise the first object above it that wants them gets them.
    virtual bool TakesDrag(Vec2) const { return false; }
    // Called for each press on the object or on something below it. True: the content moved too fast for a finger to
    // aim, so the press buys nothing.
    virtual bool StopForPress() { return false; }
    bool TakesTouches() const final { return true; }
};

// Stops touches in its rectangle, and does nothing else.
class TouchBlocker : public Touchable {};

} // namespace engine
