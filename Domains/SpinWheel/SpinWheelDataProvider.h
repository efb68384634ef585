#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

// The wheels with their wedges, and which wheel is next. Spins aren't counted: each earned wheel is one spin.
class SpinWheelDataProvider : public Service {
public:
    void LoadConfiguration(SpinWheelConfiguration configuration) { _config = std::move(configuration); }
    bool IsSpinWheelEnabled() const;
    std::optional<SpinWheelEpisodeProgression> CurrentProgression() const;
    std::optional<SpinWheelEpisodeProgression> GetWheelProgressionFor(int32_t episodeId,
                                                                      int32_t lastSpinEpisodeId) const;
    bool IsWheelDue() const; // stays true until the player spins the wheel
    std::vector<SpinWheelWedgeConfig> GetWedgesForWheel(SpinWheelType type) const; // in the order of their places
    std::optional<SpinWheelWedgeConfig> GetRandomWedgeForWheel(SpinWheelType type) const;

private:
    SpinWheelConfiguration _config;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IPlayerBehavior> _playerBehavior;
};
