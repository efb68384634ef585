#include "Domains/Challenge/Views/ChallengeCelebrations.h"
#include "Domains/Challenge/ChallengePopupData.h"
#include "engine/scene/Pointer.h"

static constexpr float Rest = 0.8f; // seconds between two moves are shorter

void ChallengeCelebrations::Start() {
    ChallengeObserver::AddListener<ChallengeEvent::ChallengeProgressUpdated>(
        this, [this](const DailyChallengeSaveItem& task) {
            _finished.push_back(task);
            _restedFor = 0; // its tile comes first
        });
}

void ChallengeCelebrations::Tick(float seconds) {
    bool isBusy = Pointer::Down() || Pointer::WentDown() || _popupManager->IsPresentingAnyPopup();
    _restedFor = isBusy ? 0 : _restedFor + seconds;
    if (_finished.empty() || _restedFor < Rest) return;
    _popupManager->PresentPopup(PopupType::DailyChallengeTaskComplete,
                                std::make_shared<ChallengeOptionPopupData>(_finished.front()));
    _finished.pop_front();
}
