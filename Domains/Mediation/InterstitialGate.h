#pragma once
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"

// The pause before the next ad between orders. It is long after the start and after each video, and shorter after such
// an ad. The pause ends with the first of the two countdowns, but never right after the player's return.
class InterstitialGate : public Owner {
public:
    bool IsOpen() const { return _canShowIntAd && Clocks::Now(Clock::Game) >= _calmUntil; }
    void Begin();
    void PlayerIsBack();
    void InterstitialEnded();
    void VideoEnded();
    void Stop(); // called while the player has time without ads

private:
    TimerPtr CountDown(const char* id, int32_t seconds);
    bool _canShowIntAd = false, _intAdStartTimerCompleted = false;
    double _calmUntil = 0; // until this second of game time, no ad appears
    TimerPtr _intAdStartTimer, _intAdTimer;
    Inject<ITimerService> _timers;
    Inject<IMediationConfiguration> _configuration;
};
