#pragma once
#include "Domains/Challenge/ChallengeEvent.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include <deque>

// Finished tasks are celebrated one after the other, as soon as the player's hands rest. If they don't, the moment
// passes and only the reward flies.
class ChallengeCelebrations : public Service {
public:
    void Start() override;
    void Tick(float seconds) override;

private:
    DailyChallengeSaveItem TakeNext();
    void PassOver(); // only its reward flies

    std::deque<DailyChallengeSaveItem> _finished;
    float _restedFor = 0, _waitedFor = 0; // seconds
    Inject<IPopupManager> _popupManager;
    Inject<IItemsRewardsController> _rewards;
};
