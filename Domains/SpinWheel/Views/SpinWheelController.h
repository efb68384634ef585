#pragma once
#include "Domains/Data/SpinWheel/Configs/SpinWheelConfiguration.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/scene/Widgets/Particles.h"

// The ring of bulbs. They twinkle, follow the wheel while it turns, and blink for the prize.
class SpinWheelLightsController : public Component {
public:
    void PlayIdleAnimation() { Begin(Mode::Idle); }
    void PlaySpinFinishAnimation() { Begin(Mode::Finale); }
    void TurnOnLightAtAngle(float degrees);
    void Update(float seconds) override;
    DESIGN(Component, _lights)

private:
    enum class Mode { Idle, Running, Finale };
    void Begin(Mode mode);
    float AlphaOf(size_t light, float seconds) const;

    std::vector<Ref<Object>> _lights; // the lights, clockwise from the top
    Mode _mode = Mode::Idle;
    float _time = 0;
};

// Turns the wheel to the wedge that was already drawn. Wedge 0 is the special one.
class SpinWheelController : public Component {
public:
    Event<> OnSpinFinished;

    void Initialize(SpinWheelType type, const std::vector<ItemRewardData>& rewards);
    float PlayEntryAnimation(); // returns how many seconds it takes
    void StartSpin(int targetIndex);
    void FadeWedgesHighlight();
    DESIGN(Component, _wedgesContainer, _wedges, _lightsController, _pointer, _highlight, _prizeParticles, _wedgeColors,
           _wedgePremiumColors, _spinSpeed, _spinDuration, _windWedges, _windDuration)

private:
    void Turn(float angle);
    void Finish(int wedge);
    void PlayPrizeAnimation(bool isSpecial);

    Ref<Object> _wedgesContainer, _pointer, _highlight;
    std::vector<Ref<ItemDisplayUI>> _wedges;
    Ref<SpinWheelLightsController> _lightsController;
    Ref<Particles> _prizeParticles;
    std::vector<Color> _wedgeColors, _wedgePremiumColors;
    float _spinSpeed = 450, _spinDuration = 4; // degrees a second, seconds
    float _windWedges = 0.75f, _windDuration = 1;
    int _wedgeAtTop = 0;
};
