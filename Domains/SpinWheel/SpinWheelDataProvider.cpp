/*
 * Works out the next wheel and draws its winning wedge. The way to a wheel comes from the loaded
 * rows, the episode that released the feature and the last spin in the player's history. For a
 * draw, the wheel's wedges are joined with their weights. Both need the configuration to be loaded
 * first.
 */
#include "Domains/SpinWheel/SpinWheelDataProvider.h"
#include "Domains/Data/Common/WeightedItem.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

bool SpinWheelDataProvider::IsSpinWheelEnabled() const {
    return _ftueDataProvider->IsFeatureActive(FeatureType::VoveDera, _tasksDataProvider->CurrentEpisodeId());
}

std::optional<SpinWheelEpisodeProgression> SpinWheelDataProvider::CurrentProgression() const {
    int32_t episode = _tasksDataProvider->CurrentEpisodeId();
    auto next = GetWheelProgressionFor(episode, _playerBehavior->History().LastCompletedSpinEpisodeId);
    // Without more episodes, a wheel that triggers in 12 can't be reached from 11, so it isn't
    // announced. A player already in 12 has earned it and keeps it.
    bool isOutOfReach = next && episode < next->TriggerEpisodeId && _tasksDataProvider->IsOutOfContent();
    return isOutOfReach ? std::nullopt : next;
}

std::optional<SpinWheelEpisodeProgression>
SpinWheelDataProvider::GetWheelProgressionFor(int32_t episodeId, int32_t lastSpinEpisodeId) const {
    auto release = _ftueDataProvider->GetEpisodeReleaseForFeature(FeatureType::VoveDera);
    if (!release) return {};
    return NextWheel(_config.EpisodeSpinConfigs, *release, episodeId, lastSpinEpisodeId);
}

bool SpinWheelDataProvider::IsWheelDue() const {
    auto next = CurrentProgression();
    return IsSpinWheelEnabled() && next && _tasksDataProvider->CurrentEpisodeId() >= next->TriggerEpisodeId;
}

std::vector<SpinWheelWedgeConfig> SpinWheelDataProvider::GetWedgesForWheel(SpinWheelType type) const {
    std::vector<SpinWheelWedgeConfig> wedges;
    std::ranges::copy_if(_config.WheelConfigs, std::back_inserter(wedges),
                         [type](auto& wedge) { return wedge.WheelType == type; });
    // SpinWheelPrizes::Spin uses WedgeId - 1 as an index, so it relies on this order.
    std::ranges::sort(wedges, {}, &SpinWheelWedgeConfig::WedgeId);
    return wedges;
}

std::optional<SpinWheelWedgeConfig> SpinWheelDataProvider::GetRandomWedgeForWheel(SpinWheelType type) const {
    std::vector<WeightedItem<SpinWheelWedgeConfig>> wedges;
    for (auto& wedge : GetWedgesForWheel(type)) {
        // Weights are found by wedge ID alone, so wheels that use the same ID share its weight. A
        // wedge without a positive weight can't win.
        auto* weight = FindBy(_config.WedgeConfigs, &SpinWheelWedgeWeightConfig::Id, wedge.WedgeId);
        if (weight && weight->Weight > 0) wedges.push_back({wedge, float(weight->Weight)});
    }
    if (wedges.empty()) return {};
    return GetRandomWeightedItem(wedges);
}
