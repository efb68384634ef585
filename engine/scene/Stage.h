#pragma once
#include "engine/scene/Touchable.h"

namespace engine {

// Everything on the screen as one flat list in drawing order: sprites, interface, particles. Touches go through the
// same list from the front.
class Stage {
public:
    static void Draw(DrawList& list); // after Loop::Frame

    struct Visible {
        Ref<Drawable> What;
        Rect Area; // upright, in the world, without what is cut off
        bool Touches;
    };
    static std::vector<Visible> Seen(); // back to front, including objects beside the screen

    // Objects that take touches at this place, front to back, as the player last saw them.
    static std::vector<Ref<Touchable>> Touched(Vec2 world);
    static bool Answers(const Object& object); // active, and no object above is switched off or locked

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
