#pragma once
#include "Domains/Challenge/ChallengeEvent.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include <deque>

// Shows a popup for each finished task, one after the other, when the player pauses. If the player doesn't pause for
// some seconds, only the reward flies.
class ChallengeCelebrations : public Service {
public:
    void Start() override;
    void Tick(float seconds) override;

private:
    DailyChallengeSaveItem TakeNext();
    void PassOver(); // shows only the flight of the reward

    std::deque<DailyChallengeSaveItem> _finished;
    float _restedFor = 0, _waitedFor = 0; // seconds
    Inject<IPopupManager> _popupManager;
    Inject<IItemsRewardsController> _rewards;
};
