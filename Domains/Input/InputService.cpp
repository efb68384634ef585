/*
 * Stores the pointer's position and fires the idle event after a time without activity.
 */
#include "Domains/Input/InputService.h"
#include "Domains/Data/Items/Events/BoardEvent.h"

void InputService::Start() {
    BoardObserver::AddListener<BoardEvent::BoardUpdated>(this, &InputService::ResetIdleTimer);
}

void InputService::SetPosition(Vec2 position) {
    _position = position;
    // While input is locked, the world position stays at the last place the board was allowed to
    // see.
    if (InputActive()) _worldPosition = position;
}

void InputService::Tick(float seconds) {
    _idleTimer += seconds;
    if (_idleTimer < IdleTime) return;
    // Starting again from zero repeats the event for as long as the player rests.
    _idleTimer = 0;
    OnPlayerIdle(true);
}

void InputService::ResetIdleTimer() {
    _idleTimer = 0;
    OnPlayerIdle(false);
}
