#pragma once
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Mediation/Handlers/BaseMaxMediationHandler.h"

// The strip at the foot of the screen. The ad units take turns, and the next one is loaded in advance.
class BannerMaxMediationHandler : public BaseMaxMediationHandler {
public:
    BannerMaxMediationHandler() : BaseMaxMediationHandler(MediationAdUnitType::Banner) {}
    void Setup() override {} // the first ShowBanners loads the ads
    void DisableAds() override { DestroyBanners(); }
    bool IsAdAvailable() const override { return CanTryToHandle() && Unit().IsValid(); }
    void ShowBanners();
    void HideBanners();
    void DestroyBanners();

protected:
    void OnLoaded(const AdInfo& ad) override;
    void OnLoadFailed() override { _pendingShowBannerId.clear(); } // the next call loads it again

private:
    void LoadAndShowPending();
    void LoadNextBanner();
    void SwitchBanners();

    std::string _pendingShowBannerId; // the banner that is shown as soon as it is loaded
    bool _areBannersShown = false;
    TimerPtr _bannerTimer;
    Inject<ITimerService> _timerService;
};
