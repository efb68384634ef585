#pragma once
#include "Domains/Data/Core/Observer.h"

// The player's finger on the board. Touch: a press on the interface instead.
ENUM(InputEvent, Touch, Click, Drag, Release)

struct InputDragData { // all in the world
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

class IInputService {
public:
    virtual ~IInputService() = default;
    virtual bool InputActive() const = 0;
    virtual void LockInput(bool doLock) = 0;       // not counted: the last call holds
    virtual Vec2 CurrentInputPosition() const = 0; // pixels
    virtual Vec2 CurrentInputWorldPosition() const = 0;
};

class IInputIdleTimer {
public:
    virtual ~IInputIdleTimer() = default;
    Event<bool> OnPlayerIdle; // true after each 4 seconds without input
    virtual void ResetIdleTimer() = 0;
};
