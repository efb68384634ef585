#pragma once
#include "Domains/Input/InputService.h"
#include "engine/scene/Object.h"

// Turns the player's finger into events of the input bus, in every scene with a board. If the finger is lifted while
// input is locked, the press ends when input is unlocked, at the last position that the board knows. So no item stays
// attached to the finger.
class InputController : public Component {
public:
    void Created() override;
    void Update(float seconds) override;

private:
    void OnPress(Vec2 at);
    void Begin(Vec2 at);
    void Drag(Vec2 position);
    void EndPress(Vec2 position);
    Vec2 Moved(Vec2 position); // how far the finger has moved since the last event of the same press

    Inject<InputService> _inputService;
    std::optional<Vec2> _press; // where a press on the board has begun since the last frame
    std::vector<Vec2> _touches; // presses on anything else, or while input was locked
    bool _startedPressing = false, _released = false;
    Vec2 _lastWorldPosition;
};
