#pragma once
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"

struct SpinWheelPrize {
    int32_t WedgeId = 0; // the place on the wheel, from 1
    ItemRewardData Reward;
};

// The prizes on the wheels. A prize is drawn and paid before the wheel turns, so the game may end at any time, and
// players can't spin twice.
class SpinWheelPrizes : public Service {
public:
    static constexpr size_t WedgeCount = 8;
    static std::string SourceOf(SpinWheelType type); // the wheel's name for analytics

    std::vector<ItemRewardData> On(SpinWheelType type) const; // the prize of each wedge. Empty: the wheel has an error
    std::optional<SpinWheelPrize> Spin(SpinWheelType type, bool isFake);

private:
    Inject<SpinWheelDataProvider> _wheels;
    Inject<IItemsDataProvider> _items;
    Inject<IItemsRewardsController> _rewards;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<ICurrentEpisode> _episode;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<IPlayerStateSaver> _saver;
};
