#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

// The wheels, what they hold, and which one comes next. There is no balance of spins: a wheel that was earned is one.
class SpinWheelDataProvider : public Service {
public:
    void LoadConfiguration(SpinWheelConfiguration configuration) { _config = std::move(configuration); }
    bool IsSpinWheelEnabled() const;
    std::optional<SpinWheelEpisodeProgression> CurrentProgression() const;
    std::optional<SpinWheelEpisodeProgression> GetWheelProgressionFor(int32_t episodeId,
                                                                      int32_t lastSpinEpisodeId) const;
    bool IsWheelDue() const;                                                       // it stays so until it is claimed
    std::vector<SpinWheelWedgeConfig> GetWedgesForWheel(SpinWheelType type) const; // by their place
    std::optional<SpinWheelWedgeConfig> GetRandomWedgeForWheel(SpinWheelType type) const;

private:
    SpinWheelConfiguration _config;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IPlayerBehavior> _playerBehavior;
};
