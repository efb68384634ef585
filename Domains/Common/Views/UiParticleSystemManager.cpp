#include "Domains/Data/Widgets/UiParticleSystemManager.h"

void UiParticleSystemManager::PlayParticles() {
    if (!_particleSystem->Playing()) _particleSystem->Emit();
}
void UiParticleSystemManager::ToggleVisibility(bool isVisible) {
    _particleSystem->SetActive(isVisible);
    EnableDisableSparklesRendering(isVisible);
}

COMPONENT(UiParticleSystemManager)
