#include "Domains/Items/Views/CaseTimer.h"
#include "engine/core/Format.h"

void CaseTimer::SetupItem(std::shared_ptr<CaseGridItem> item) {
    _skipping.Stop(); // it was for another case, and so was its onComplete
    _shown = -1;
    _caseGridItem = std::move(item);
    SetActive(true);
}

void CaseTimer::Update(float seconds) {
    if (!_caseGridItem || _skipping.Active()) return;
    if ((_sinceUpdate += seconds) < _visualConfig->ItemBehaviorConfig().CaseTimerUpdateSpeed) return;
    _sinceUpdate = 0;
    static constexpr float Noticed = 5, RunsDown = 1;
    bool charges = _caseGridItem->CurrentStatus() == ItemCaseChargingStatus::OutOfItems;
    float left = charges ? _caseGridItem->CurrentTime() : 0;
    if (_shown - left > Noticed) RunDownTo(left, RunsDown); // a booster has taken time off
    else Show(left);
}

void CaseTimer::OverrideTimeLeft(float duration, float secondsLeft, std::function<void()> onComplete) {
    if (!_caseGridItem) return;
    // A second more fills the case at once.
    _caseGridItem->SkipTime(_caseGridItem->CurrentTime() - secondsLeft + (secondsLeft > 0 ? 0 : 1));
    RunDownTo(secondsLeft, duration, std::move(onComplete));
}

void CaseTimer::RunDownTo(float secondsLeft, float duration, std::function<void()> onComplete) {
    _skipping.Stop();
    auto runDown = Animate(_shown, secondsLeft, duration, [this](float left) { Show(left); });
    _skipping = Play(std::move(runDown).Ease(Ease::OutSine).OnDone([done = std::move(onComplete)] {
        if (done) done();
    }));
}

static std::string ClockTime(int seconds) { // 2:10, 1:02:10
    int hours = seconds / 3600, minutes = seconds / 60 % 60;
    return hours ? Format("%d:%02d:%02d", hours, minutes, seconds % 60) : Format("%d:%02d", minutes, seconds % 60);
}

float CaseTimer::ChargedPart(const CaseGridItem& item, float secondsLeft) {
    return std::clamp(1 - secondsLeft / float(std::max(item.ChargeInSeconds(), 1)), 0.05f, 1.f);
}

void CaseTimer::Show(float secondsLeft) {
    _timerFill->SetFill(ChargedPart(*_caseGridItem, secondsLeft));
    int seconds = int(std::ceil(secondsLeft));
    if (int(std::ceil(std::exchange(_shown, secondsLeft))) != seconds) _timerText->SetText(ClockTime(seconds));
}
COMPONENT(CaseTimer)
