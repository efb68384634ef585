/*
 * Gathers presses when they happen and turns them into events once a frame. OnPress sorts each
 * press into _press or _touches. Update then sends the touches, ends a press that was lifted,
 * begins a new one and follows it with a drag or a release.
 */
#include "Domains/Input/Views/InputController.h"
#include "engine/scene/Pointer.h"

void InputController::Created() {
    _inputService->LockInput(false);
    Listen(Pointer::OnPress, &InputController::OnPress);
}

// Checks at once what is under the finger. A tap may close the popup that it hits, and must not reach the board behind.
void InputController::OnPress(Vec2 at) {
    bool overUi = !Stage::Touched(at).empty();
    if (overUi || !_inputService->InputActive()) _touches.push_back(at);
    else _press = at;
}

void InputController::Update(float) {
    Vec2 position = Pointer::Position();
    _inputService->SetPosition(position);
    // Noted even during a lock, because JustReleased no longer tells of it by the time input is
    // unlocked.
    _released |= _startedPressing && Pointer::JustReleased();
    for (Vec2 at : std::exchange(_touches, {})) {
        _inputService->ResetIdleTimer();
        InputObserver::FireEvent<InputEvent::Touch>(at);
    }
    // The touches above are sent in spite of a lock. A press that is still waiting is dropped, so
    // it can't begin later.
    if (!_inputService->InputActive()) return _press.reset();

    auto press = std::exchange(_press, {});
    // The old press ends before a new one begins. If the finger went up in an earlier frame or is
    // down again, the pointer's position no longer belongs to the old press, and the last known
    // one is used.
    if (_released) EndPress(press || !Pointer::JustReleased() ? _lastWorldPosition : position);
    if (press) Begin(*press);
    if (!_startedPressing) return;
    if (Pointer::Down()) Drag(position);
    else EndPress(position);
}

void InputController::Begin(Vec2 at) {
    _inputService->ResetIdleTimer();
    _startedPressing = true;
    _lastWorldPosition = at;
    InputObserver::FireEvent<InputEvent::Click>(at);
}

static bool InStorage(Vec2 position) {
    return std::ranges::any_of(Stage::Touched(position), [](auto& hit) { return hit->GetObject().Tag == "Storage"; });
}

// Also makes the given position the new starting point: going from 1 to 3 gives 2, and then to -1
// gives -4.
Vec2 InputController::Moved(Vec2 position) { return position - std::exchange(_lastWorldPosition, position); }

void InputController::Drag(Vec2 position) {
    Vec2 direction = Moved(position);
    _inputService->ResetIdleTimer();
    InputObserver::FireEvent<InputEvent::Drag>(InputDragData{position, direction, InStorage(position)});
}

void InputController::EndPress(Vec2 position) {
    _startedPressing = _released = false;
    Vec2 direction = Moved(position);
    _inputService->ResetIdleTimer();
    InputObserver::FireEvent<InputEvent::Release>(InputReleaseData{position, direction, InStorage(position)});
}

COMPONENT(InputController)
