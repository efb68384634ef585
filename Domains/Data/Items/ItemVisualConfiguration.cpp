/*
 * Decides how many pieces fly for an amount of currency, by the highest threshold that the amount
 * reaches.
 */
#include "Domains/Data/Items/ItemVisualConfiguration.h"

int32_t CurrenciesVisualConfiguration::GetParticlesAmount(int32_t amount, ItemCollectionType collection) const {
    const CollectionParticlesConfig* best = nullptr;
    for (auto& configuration : CollectionConfigurations) {
        if (configuration.ItemCollectionType != collection) continue;
        for (auto& step : configuration.CollectionParticlesConfigs)
            if (step.AmountThreshold <= amount && (!best || step.AmountThreshold > best->AmountThreshold)) best = &step;
    }
    if (!best) return DefaultNumberOfAnimationParticles;
    // The fraction is dropped before the cap: with ratio 0.5 and maximum 8, 5 gives 2 and 40 gives
    // 8.
    return std::min(best->MaxParticles, int32_t(best->ParticlesRatio * float(amount)));
}
