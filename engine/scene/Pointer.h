#pragma once
#include "engine/scene/Stage.h"

namespace engine {

// The first finger or the left mouse button; further fingers don't count. All places are in the world.
class Pointer {
public:
    // What the window reports, and what a test or a lesson does in the player's place.
    static void Press(Vec2 at);
    static void Move(Vec2 to);
    static void Release();
    static void Cancel();        // the system took the touch away
    static void Wheel(Vec2 way); // of a mouse: moves what a finger would drag there
    static void Tap(Vec2 at);
    static bool Tap(Ref<Object> object); // false: something else lies over its middle, or it takes no touches

    // For whoever asks once a frame. A quick tap goes down and up within one.
    static bool Down() { return _down; }
    static bool JustPressed() { return _justPressed; }
    static bool JustReleased() { return _justReleased; }
    static Vec2 Position() { return _touch.Position; }
    static bool OverInterface(); // now, not where the press began

    static Event<Vec2> OnPress; // any press, before the interface answers

private:
    friend class World;
    static void Hold(); // once a frame
    static void EndFrame();
    static bool IsSecondTap(Vec2 at);
    static void Drag();
    static void TakeOver(Ref<Touchable> by);
    static void Call(void (Touchable::*reaction)(const Touch&));
    static void Call(void (Touchable::*reaction)());

    static inline bool _down = false, _justPressed = false, _justReleased = false;
    static inline bool _dragging = false, _longPressed = false;
    static inline double _since = 0;
    static inline Touch _touch;
    static inline Ref<Touchable> _target;  // who is told: none when the pressed one doesn't answer
    static inline Ref<Touchable> _pressed; // what the press fell on
    static inline Ref<Touchable> _tapped;  // last
    static inline Vec2 _tappedPlace;
    static inline double _tappedAt = -1;
};

} // namespace engine
