#pragma once
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Image.h"

// The person behind a card. All people breathe and blink in a rhythm of their own.
class TaskClientUi : public Component {
public:
    void Setup(int number);
    void LookDown() { Lay(_down, _looking); }
    void Rejoice(float seconds);
    void Start() override;
    DESIGN(Component, _client, _eyes, _breath, _shortest, _longest, _blinking, _looking)

private:
    Task<> Breathe();
    void Blink();
    void Lay(const Sprite* eyes, float seconds); // covers the open eyes

    Ref<Image> _client, _eyes;
    Vec2 _breath{3.0f, 3.4f};          // seconds
    float _shortest = 3, _longest = 6; // seconds from blink to blink
    float _blinking = 0.12f, _looking = 0.9f;
    const Sprite *_shut = nullptr, *_down = nullptr;
    Random _random;
    Running _open;
};
