#pragma once
#include "Domains/Challenge/ChallengeEvent.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include <deque>

// Finished tasks are celebrated one after the other, as soon as the player's hands rest.
class ChallengeCelebrations : public Service {
public:
    void Start() override;
    void Tick(float seconds) override;

private:
    std::deque<DailyChallengeSaveItem> _finished;
    float _restedFor = 0; // seconds
    Inject<IPopupManager> _popupManager;
};
