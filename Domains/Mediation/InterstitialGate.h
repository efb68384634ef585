#pragma once
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"

// The pause between ads that nobody asked for: a long one after the start and after each video, a shorter one after
// such an ad. It ends with whichever of the two countdowns ends first, but never as soon as the player is back.
class InterstitialGate : public Owner {
public:
    bool IsOpen() const { return _canShowIntAd && Clocks::Now(Clock::Game) >= _calmUntil; }
    void Begin();
    void PlayerIsBack();
    void InterstitialEnded();
    void VideoEnded();
    void Stop(); // for as long as there are no ads

private:
    TimerPtr CountDown(const char* id, int32_t seconds);
    bool _canShowIntAd = false, _intAdStartTimerCompleted = false;
    double _calmUntil = 0; // game seconds
    TimerPtr _intAdStartTimer, _intAdTimer;
    Inject<ITimerService> _timers;
    Inject<IMediationConfiguration> _configuration;
};
