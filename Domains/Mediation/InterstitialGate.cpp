#include "Domains/Mediation/InterstitialGate.h"

static constexpr const char *IntTimerStartKey = "IntAdTimerStart", *IntTimerKey = "IntAdTimer";

TimerPtr InterstitialGate::CountDown(const char* id, int32_t seconds) {
    _timers->CancelTimer(id);
    auto timer = _timers->CreateSimpleTimer(id, float(seconds));
    Listen(timer->OnComplete, [this] { _canShowIntAd = true; });
    return timer;
}

void InterstitialGate::Begin() {
    if (_intAdTimer) return;
    _intAdStartTimer = CountDown(IntTimerStartKey, _configuration->MediationConfiguration().IntAdTimerStartInterval);
    Listen(_intAdStartTimer->OnComplete, [this] { _intAdStartTimerCompleted = true; });
}

void InterstitialGate::PlayerIsBack() { // players who return can play for a while first
    _calmUntil = Clocks::Now(Clock::Game) + _configuration->MediationConfiguration().IntAdTimerInterval / 2.0;
}

void InterstitialGate::InterstitialEnded() {
    _canShowIntAd = false;
    if (_intAdStartTimerCompleted)
        _intAdTimer = CountDown(IntTimerKey, _configuration->MediationConfiguration().IntAdTimerInterval);
}

void InterstitialGate::VideoEnded() {
    _canShowIntAd = false;
    if (_intAdStartTimerCompleted) _intAdStartTimer->Restart();
}

void InterstitialGate::Stop() {
    _timers->CancelTimer(IntTimerStartKey);
    _timers->CancelTimer(IntTimerKey);
    _intAdTimer = nullptr;
}
