#pragma once
#include "engine/scene/Object.h"

namespace engine {

class DrawList;
struct Sprite;

// Where something is drawn in this frame, and how visible it is.
struct DrawContext {
    Affine Matrix; // turns the object's units into those of the world
    Rect Area;     // the object's rectangle, in its own units
    float Alpha;   // the object's own alpha times those of all objects above it
};

// A component that can be seen: pictures, texts, particles. Draw is called once a frame, in the drawing order, while
// the object is active and not fully transparent. The list already clips as it should.
class Drawable : public Component {
public:
    virtual void Draw(DrawList&, const DrawContext&) {}
    // What the player reads or sees there, for played scripts.
    virtual std::string ShownText() const { return {}; }
    virtual const Sprite* ShownPicture() const { return nullptr; }
    virtual Rect ShownArea() { return GetObject().WorldArea(); }
    virtual bool TakesTouches() const { return false; } // true in every Touchable and nowhere else
};

} // namespace engine
