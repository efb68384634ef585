#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Core/SharedLock.h"

// The player's touches on the board, in world coordinates. A press that begins on a button or a panel only fires Touch,
// and so does every press while input is locked.
ENUM(InputEvent, Touch, Click, Drag, Release)

struct InputDragData { // fired every frame during a press, even if the finger rests
    Vec2 Position;
    Vec2 Direction; // the movement since the last event of this press
    bool InStorage = false;
};
using InputReleaseData = InputDragData;

template <> struct Carried<InputEvent::Touch> : With<Vec2> {};
template <> struct Carried<InputEvent::Click> : With<Vec2> {};
template <> struct Carried<InputEvent::Drag> : With<InputDragData> {};
template <> struct Carried<InputEvent::Release> : With<InputReleaseData> {};
using InputObserver = Observer<InputEvent>;

// The board ignores touches as long as anybody holds a lock: `_inputLock = _inputService->LockInput()`.
using InputLock = SharedLock;

// Switches the board's touches off while players should look at something else. Buttons still work.
class IInputService {
public:
    virtual ~IInputService() = default;
    virtual bool InputActive() const = 0;
    [[nodiscard]] virtual InputLock LockInput() = 0;
    // A single switch for everybody, where the last call wins. Use it if other code will switch touches on again. It
    // doesn't release the locks above.
    virtual void LockInput(bool doLock) = 0;
    virtual Vec2 CurrentInputPosition() const = 0;      // the current or last position of the finger
    virtual Vec2 CurrentInputWorldPosition() const = 0; // doesn't change while input is locked
};

class IInputIdleTimer {
public:
    virtual ~IInputIdleTimer() = default;
    virtual void ResetIdleTimer() = 0;
    Event<bool> OnPlayerIdle; // true every 4 s while nobody touches the screen and the board rests, then false
};
