#pragma once
#include "engine/scene/Stage.h"

namespace engine {

// The first finger or the left mouse button. Other fingers don't count. All positions are in the world.
class Pointer {
public:
    // The window calls these functions. Tests and lessons call them in place of the player.
    static void Press(Vec2 at);
    static void Move(Vec2 to);
    static void Release();
    static void Cancel();        // the system took the touch away
    static void Wheel(Vec2 way); // for the mouse's wheel. It moves what a finger would drag at that place
    static void Tap(Vec2 at);
    static bool Tap(Ref<Object> object); // false: something else covers its middle, or it takes no touches

    // For everything that opens while somebody plays: a quick finger may tap there before the player has seen it. All
    // Deliberate buttons stay locked until there was no tap for 0.6 seconds.
    static void LockBriefly();

    // For code that looks once a frame. In a quick tap, the press and the release can be in the same frame.
    static bool Down() { return _down; }
    static bool JustPressed() { return _justPressed; }
    static bool JustReleased() { return _justReleased; }
    static Vec2 Position() { return _touch.Position; }
    static bool OverInterface(); // whether the interface is under the finger now, not where the press began

    static Event<Vec2> OnPress; // fires for any press, before the interface answers

private:
    friend class World;
    static void Hold(); // looks for a long press, once a frame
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
    static inline Ref<Touchable> _target;  // gets the calls about this touch. None if the pressed object doesn't answer
    static inline Ref<Touchable> _pressed; // was under the finger when the press began
    static inline Ref<Touchable> _tapped;  // the object that was tapped last
    static inline Vec2 _tappedPlace;       // where the finger was
    static inline Rect _tappedArea;        // where the object was. It may be gone by now
    static inline double _tappedAt = -1;
    static inline double _lockedUntil = 0;
    static inline double _stoppedAt = -1; // when a press last stopped a list
};

} // namespace engine
