#pragma once
#include "Domains/Mediation/Handlers/AppOpenMaxMediationHandler.h"
#include "Domains/Mediation/Handlers/BannerMaxMediationHandler.h"
#include "Domains/Mediation/Handlers/RewardedVideoMaxMediationHandler.h"

// Starts the provider of ads and holds a handler for each format. If the provider doesn't start, it is asked again
// every minute.
class MaxMediationManager : public Service {
public:
    void InitializeAdManagerWithUser(const std::string& userId);
    bool IsInitialized() const { return _isInitialized; }
    Event<> Initialized;
    bool IsShowingAd() const { return _screen.IsShowingAd(); }
    void TrySetupAds(); // called at the start, and after a time without ads
    void DisableAds();

private:
    void Start() override;
    void TryToStart();
    void TryAgain();

    bool _isInitialized = false, _hasFailed = false;
    std::string _userId;
    Running _nextTry;
    FullScreenAds _screen;
    Inject<IAds> _ads;

public:
    InterstitialMaxMediationHandler Interstitials{_screen};
    RewardedVideoMaxMediationHandler RewardedVideos{_screen, Interstitials};
    BannerMaxMediationHandler Banners;
    AppOpenMaxMediationHandler AppOpen{_screen};

private:
    const std::array<BaseMaxMediationHandler*, 4> _adUnitHandlers{&Interstitials, &RewardedVideos, &Banners, &AppOpen};
};
