#pragma once
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"

struct SpinWheelPrize {
    int32_t WedgeId = 0; // its place, from 1
    ItemRewardData Reward;
};

// What the wheels hold. A prize is drawn and paid before the wheel turns: the game may end at any time, and nobody
// spins twice.
class SpinWheelPrizes : public Service {
public:
    static constexpr size_t WedgeCount = 8;
    static std::string SourceOf(SpinWheelType type); // for analytics

    std::vector<ItemRewardData> On(SpinWheelType type) const; // by wedge; empty: it can't be shown
    std::optional<SpinWheelPrize> Spin(SpinWheelType type, bool isFake);

private:
    Inject<SpinWheelDataProvider> _wheels;
    Inject<IItemsDataProvider> _items;
    Inject<IItemsRewardsController> _rewards;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<ICurrentEpisode> _episode;
    Inject<IPlayerSaveManager> _playerProgress;
};
