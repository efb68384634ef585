/*
 * Combines a simple switch, counted locks, the pointer's position and the idle timer in one
 * service.
 */
#pragma once
#include "Domains/Data/Input/IInputService.h"

class InputService : public Service, public IInputService, public IInputIdleTimer {
public:
    // Both must agree: LockInput(false) turns the switch on, but can't lift a lock that someone
    // else still holds.
    bool InputActive() const override { return _inputActive && !_locks; }
    InputLock LockInput() override { return _locks.Hold(); }
    void LockInput(bool doLock) override { _inputActive = !doLock; }
    Vec2 CurrentInputPosition() const override { return _position; }
    Vec2 CurrentInputWorldPosition() const override { return _worldPosition; }
    void SetPosition(Vec2 position); // the scene calls this once a frame

    void ResetIdleTimer() override;
    void Start() override;
    void Tick(float seconds) override;

private:
    static constexpr float IdleTime = 4; // seconds
    float _idleTimer = 0;
    // Input stays off until LockInput(false) is called, which InputController does when it is
    // created.
    bool _inputActive = false;
    SharedLocks _locks;
    Vec2 _position, _worldPosition;
};
