#pragma once
#include "engine/scene/Touchable.h"

namespace engine {

// Everything on the screen as one flat list in drawing order: sprites, interface, particles. Touches go through the
// same list from the front.
class Stage {
public:
    static void Draw(DrawList& list); // call it after Loop::Frame

    struct Visible {
        Ref<Drawable> What;
        Rect Area; // an upright rectangle in the world, without the parts that are cut off
        bool Touches;
    };
    static std::vector<Visible> Seen(); // back to front, including objects beside the screen

    // Objects that take touches at this place, front to back, as the player last saw them. If the foremost isn't a
    // button, a button beside this place comes first, because fingers are thick. Its middle has to be visible.
    static std::vector<Ref<Touchable>> Touched(Vec2 world);
    // Returns whether the object is active, and nothing above it is switched off or locked.
    static bool Answers(const Object& object);

private:
    friend class Walk;
    friend class World;
    static void Order(); // once a frame
    struct Entry {
        Drawable* What;
        LifeId Life;
        DrawContext Context;
        uint32_t Clip;
        bool Touches;
    };
};

} // namespace engine
