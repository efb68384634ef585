/*
 * Animates a spin whose winner is already known. StartSpin winds the wheel up and rolls it the
 * other way to the target; both motions go through Turn, which rotates the wedges, lights a bulb
 * and ticks. Finish then switches the bulbs to the finale, shows the prize and fires
 * OnSpinFinished. Initialize comes first, as it fills the wedges.
 */
#include "Domains/SpinWheel/Views/SpinWheelController.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Motions.h"

static constexpr float WedgeAngle = 45, FullCircle = 360;

// ---- the bulbs

void SpinWheelLightsController::Begin(Mode mode) {
    _mode = mode;
    _time = 0;
}

void SpinWheelLightsController::TurnOnLightAtAngle(float degrees) {
    _mode = Mode::Running;
    // The angle falls below 0 during a spin, and fmod keeps the sign, so a full circle is added.
    // With 12 bulbs, -90 becomes 270, place 9 and bulb 3, a quarter clockwise from the top.
    float turned = std::fmod(std::fmod(degrees, FullCircle) + FullCircle, FullCircle);
    auto count = _lights.size();
    auto place = size_t(turned / FullCircle * float(count));
    _lights[(count - place) % count]->SetAlpha(1);
}

void SpinWheelLightsController::Update(float seconds) {
    _time += seconds;
    for (size_t i = 0; i < _lights.size(); ++i) _lights[i]->SetAlpha(AlphaOf(i, seconds));
}

float SpinWheelLightsController::AlphaOf(size_t light, float seconds) const {
    static constexpr float IdleSeconds = 0.5f, BlinkSeconds = 0.4f, FadeSeconds = 0.4f;
    // Turn sets a bulb to 1 and each update takes a little off, so a trail fades within 0.4
    // seconds.
    if (_mode == Mode::Running) return std::max(0.f, _lights[light]->Alpha() - seconds / FadeSeconds);
    if (_mode == Mode::Finale) return int(_time / BlinkSeconds) % 2 == 0 ? 1 : 0;
    // Every third bulb is dark, and the gaps move twice a second: first 0, 3, 6, then 2, 5, 8.
    return (light + size_t(_time / IdleSeconds)) % 3 == 0 ? 0 : 1;
}
COMPONENT(SpinWheelLightsController)

// ---- the wheel

void SpinWheelController::Initialize(SpinWheelType type, const std::vector<ItemRewardData>& rewards) {
    auto& colors = type == SpinWheelType::Premium ? _wedgePremiumColors : _wedgeColors;
    for (size_t i = 0; i < _wedges.size(); ++i) {
        _wedges[i]->SetActive(i < rewards.size());
        if (i < rewards.size()) _wedges[i]->Setup(rewards[i]);
        // Wedge 0 keeps its designed color. The others cycle through the list, which must not be
        // empty.
        if (i > 0) _wedges[i]->GetObject().Find<Image>("wedge")->SetTint(colors[i % colors.size()]);
    }
    _highlight->SetAlpha(0);
    _lightsController->PlayIdleAnimation();
}

float SpinWheelController::PlayEntryAnimation() {
    static constexpr float Apart = 0.066f, Growth = 0.25f;
    for (size_t i = 0; i < _wedges.size(); ++i) {
        _wedges[i]->GetObject().SetScale(0.02f);
        Play(ScaleTo(_wedges[i], 1, Growth).Ease(Ease::OutCubic).Delay(Apart * float(i)));
    }
    return Apart * float(_wedges.size()) + Growth;
}

// A push, then constant friction: the wheel slows down evenly, so the last wedges pass slowly.
static float Rolls(float k) {
    // TopSpeed must stay 2: the speed rises from 0 to it and falls back to 0, so the way is half
    // of it, 1. Both parts then meet at k = 0.1 with the same way, 0.1, and the same speed.
    static constexpr float Push = 0.1f, TopSpeed = 2; // Push: part of the time. The whole way is 1.
    if (k < Push) return TopSpeed * k * k / (2 * Push);
    float left = (1 - k) / (1 - Push);
    return 1 - TopSpeed * (1 - Push) / 2 * left * left;
}

void SpinWheelController::StartSpin(int targetIndex) {
    // Only whole turns are added, so the wheel stops on the target. At 450 degrees a second for 4
    // seconds, that's 5 turns; target 3 ends at 135 - 1800 = -1665, which looks like 135.
    float wound = _windWedges * WedgeAngle, turns = std::floor(_spinDuration * _spinSpeed / FullCircle);
    SfxManager::PlayClip("wheel_wind");
    Play(Animate(0, wound, _windDuration, [this](float angle) { Turn(angle); })
             .Ease(Ease::OutCubic)
             .Call([] { SfxManager::PlayClip("wheel_start"); })
             .Then(Animate(wound, WedgeAngle * float(targetIndex) - FullCircle * turns, _spinDuration,
                           [this](float angle) { Turn(angle); })
                       .Curve(Rolls))
             .OnDone([this, targetIndex] { Finish(targetIndex); }));
}

void SpinWheelController::Turn(float angle) {
    _wedgesContainer->SetRotation(angle);
    _lightsController->TurnOnLightAtAngle(angle);
    int wedge = int(std::lround(angle / WedgeAngle));
    // Ticks when the nearest wedge changes, halfway between two. The number isn't wrapped at a
    // full circle, as only a change matters.
    if (std::exchange(_wedgeAtTop, wedge) == wedge) return;
    SfxManager::PlayClip("wheel_tick");
    Play(TurnTo(_pointer, 15, 0.06f).Ease(Ease::OutCubic).Then(TurnTo(_pointer, 0, 0.1f).Ease(Ease::OutCubic)));
}

void SpinWheelController::Finish(int wedge) {
    SfxManager::PlayClip("wheel_last_tick");
    _lightsController->PlaySpinFinishAnimation();
    Play(FadeTo(_highlight, 0.5f, 0.2f).Ease(Ease::OutSine));
    Play(Motion("presentCalls", _wedges[size_t(wedge)]));
    PlayPrizeAnimation(wedge == 0);
    After(GameSeconds(1.2f), [this] { OnSpinFinished(); });
}

void SpinWheelController::PlayPrizeAnimation(bool isSpecial) {
    _prizeParticles->SetCount(isSpecial ? 100 : 25);
    _prizeParticles->SetSpeed(isSpecial ? Vec2{900, 2400} : Vec2{500, 1300});
    _prizeParticles->Emit();
    After(GameSeconds(0.5f), [] { SfxManager::PlayClip("wheel_prize"); });
}

void SpinWheelController::FadeWedgesHighlight() { Play(FadeTo(_highlight, 0, 0.3f).Ease(Ease::OutSine)); }
COMPONENT(SpinWheelController)
