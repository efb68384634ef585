#pragma once
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Mediation/Handlers/BaseMaxMediationHandler.h"

// The strip at the foot of the screen. Every so often the next ad unit takes the place, loaded in advance.
class BannerMaxMediationHandler : public BaseMaxMediationHandler {
public:
    BannerMaxMediationHandler() : BaseMaxMediationHandler(MediationAdUnitType::Banner) {}
    void Setup() override {} // the first ShowBanners loads
    void DisableAds() override { DestroyBanners(); }
    bool IsAdAvailable() const override { return CanTryToHandle() && Unit().IsValid(); }
    void ShowBanners();
    void HideBanners();
    void DestroyBanners();

protected:
    void OnLoaded(const AdInfo& ad) override;
    void OnLoadFailed() override { _pendingShowBannerId.clear(); } // the next turn comes soon enough

private:
    void LoadAndShowPending();
    void LoadNextBanner();
    void SwitchBanners();

    std::string _pendingShowBannerId; // to be shown once it is loaded
    bool _areBannersShown = false;
    TimerPtr _bannerTimer;
    Inject<ITimerService> _timerService;
};
