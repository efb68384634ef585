#pragma once
#include "Domains/Input/InputService.h"
#include "engine/scene/Object.h"

// Turns the player's finger into the events of the input bus, in each scene whose board takes touches. A press that is
// let go while input is locked ends as soon as input is free again, where the board last saw it: nothing stays hanging
// on the finger.
class InputController : public Component {
public:
    void Created() override;
    void Update(float seconds) override;

private:
    void OnPress(Vec2 at);
    void Begin(Vec2 at);
    void Drag(Vec2 position);
    void EndPress(Vec2 position);
    Vec2 Moved(Vec2 position); // since the last event of this press

    Inject<InputService> _inputService;
    std::optional<Vec2> _press; // on the board, since the last frame
    std::vector<Vec2> _touches; // on anything else, or while input is locked
    bool _startedPressing = false, _released = false;
    Vec2 _lastWorldPosition;
};
