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
    struct Press {
        Vec2 At;
        bool OverUi;
    };
    void OnPress(Vec2 at);
    void Begin(const Press& press);
    void Drag(Vec2 position);
    void EndPress(Vec2 position);
    Vec2 Moved(Vec2 position); // since the last event of this press

    Inject<InputService> _inputService;
    std::optional<Press> _press; // since the last frame
    bool _startedPressing = false, _released = false;
    Vec2 _lastWorldPosition;
};
