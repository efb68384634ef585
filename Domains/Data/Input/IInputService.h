#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Core/SharedLock.h"

// What the player's finger does on the board. A press that begins on a button or a panel is a Touch and nothing more,
// and so is any press while input is locked. All places are in the world.
ENUM(InputEvent, Touch, Click, Drag, Release)

struct InputDragData { // comes every frame while a press is held, moved or not
    Vec2 Position;
    Vec2 Direction; // since the last event of this press
    bool InStorage = false;
};
using InputReleaseData = InputDragData;

template <> struct Carried<InputEvent::Touch> : With<Vec2> {};
template <> struct Carried<InputEvent::Click> : With<Vec2> {};
template <> struct Carried<InputEvent::Drag> : With<InputDragData> {};
template <> struct Carried<InputEvent::Release> : With<InputReleaseData> {};
using InputObserver = Observer<InputEvent>;

// Keeps the board's touches off as long as somebody holds one: `_inputLock = _inputService->LockInput()`.
using InputLock = SharedLock;

// Switches the board's touches off while something else has the player's attention. Buttons are not concerned.
class IInputService {
public:
    virtual ~IInputService() = default;
    virtual bool InputActive() const = 0;
    [[nodiscard]] virtual InputLock LockInput() = 0;
    // The one switch that all share, and the last call wins: for whoever turns touches off and leaves it to others to
    // turn them on again. It frees nobody's own lock.
    virtual void LockInput(bool doLock) = 0;
    virtual Vec2 CurrentInputPosition() const = 0;      // where the finger is or was last
    virtual Vec2 CurrentInputWorldPosition() const = 0; // the same, but it stands still while input is locked
};

class IInputIdleTimer {
public:
    virtual ~IInputIdleTimer() = default;
    virtual void ResetIdleTimer() = 0;
    Event<bool> OnPlayerIdle; // true every 4 s while nothing is touched and the board rests, false when that ends
};
