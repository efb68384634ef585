#include "Domains/Challenge/Views/ChallengeCelebrations.h"
#include "Domains/Challenge/ChallengePopupData.h"
#include "engine/scene/Pointer.h"

void ChallengeCelebrations::Start() {
    ChallengeObserver::AddListener<ChallengeEvent::ChallengeProgressUpdated>(
        this, [this](const DailyChallengeSaveItem& task) {
            if (_finished.empty()) _waitedFor = 0;
            _finished.push_back(task);
            _restedFor = -1; // first, the tile and the client's payment are shown
        });
    ChallengeObserver::AddListener<ChallengeEvent::ChallengeClaimed>(this, [this] { // the player opened the chest first
        while (!_finished.empty()) PassOver();
    });
}

void ChallengeCelebrations::Tick(float seconds) {
    static constexpr float Rest = 0.8f, Moment = 6; // seconds; players pause for less than Rest between two moves
    static constexpr auto Type = PopupType::DailyChallengeTaskComplete;
    bool isBusy = _popupManager->IsPresentingAnyPopup() || _popupManager->IsPopupBlocked(Type);
    _restedFor = isBusy || Pointer::Down() || Pointer::JustPressed() ? std::min(_restedFor, 0.f) : _restedFor + seconds;
    if (_finished.empty() || isBusy) return;
    _waitedFor += seconds;
    if (_restedFor >= Rest) _popupManager->PresentPopup(Type, std::make_shared<ChallengeOptionPopupData>(TakeNext()));
    else if (_waitedFor >= Moment) PassOver();
}

void ChallengeCelebrations::PassOver() {
    auto task = TakeNext();
    for (auto& reward : task.Rewards)
        _rewards->CollectReward(reward, Pointer::Position(), "dc_task", RewardPart::ViewOnly);
}

DailyChallengeSaveItem ChallengeCelebrations::TakeNext() {
    auto next = std::move(_finished.front());
    _finished.pop_front();
    _waitedFor = 0;
    return next;
}
