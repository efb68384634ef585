/*
 * Drives a single particle effect for other components and templates. The inline setters use
 * `_particleSystem` without a null check, so it has to be set first. Sparkles are hidden with
 * alpha 0, not with Stop().
 */
#pragma once
#include "engine/scene/Widgets/Particles.h"

class UiParticleSystemManager : public Component {
public:
    void SetStartSpeed(float speed) { _particleSystem->SetSpeed({speed, speed}); }
    void SetBurstEmissionCount(int count) { _particleSystem->SetCount(count); }
    void PlayParticles();
    void StopParticles() { _particleSystem->Stop(); }
    void ToggleVisibility(bool isVisible);
    void EnableDisableSparklesRendering(bool active) { _particleSystem->GetObject().SetAlpha(active ? 1 : 0); }
    DESIGN(Component, _particleSystem, &UiParticleSystemManager::PlayParticles, &UiParticleSystemManager::StopParticles)

private:
    Ref<Particles> _particleSystem;
};
