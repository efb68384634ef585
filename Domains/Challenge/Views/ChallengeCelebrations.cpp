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
    static constexpr auto Type = PopupType::DailyChallengeTaskComplete;
    bool isBusy = Pointer::Down() || Pointer::WentDown() || _popupManager->IsPresentingAnyPopup() ||
                  _popupManager->IsPopupBlocked(Type);
    _restedFor = isBusy ? 0 : _restedFor + seconds;
    if (_finished.empty() || _restedFor < Rest) return;
    _popupManager->PresentPopup(Type, std::make_shared<ChallengeOptionPopupData>(_finished.front()));
    _finished.pop_front();
}
