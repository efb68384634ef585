#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Mediation/Handlers/BaseMaxMediationHandler.h"

// Ads for whoever comes back to the game: not for new players, and not often.
class AppOpenMaxMediationHandler : public FullScreenMediationHandler {
public:
    explicit AppOpenMaxMediationHandler(FullScreenAds& screen)
        : FullScreenMediationHandler(MediationAdUnitType::AppOpen, screen) {}
    void Setup() override {} // PrepareAppOpenAd loads: most of these are never asked for
    using Ready = std::function<void(bool)>;
    void PrepareAppOpenAd(Ready ready); // told at once, or when the load has ended
    bool ShowAppOpenAd(std::function<void()> ended, std::function<void()> failed);

protected:
    bool CanTryToHandle() const override;
    void OnLoaded(const AdInfo&) override { Answer(true); }
    void OnLoadFailed() override;
    void ReportShown(const AdInfo& ad) override;

private:
    bool IsThrottled() const;
    void Answer(bool isReady) {
        if (auto ready = std::exchange(_appOpenAdReadyCallback, {})) ready(isReady);
    }
    Ready _appOpenAdReadyCallback;
    int64_t _lastOpenTimestamp = 0;
    Inject<IFtueDataProvider> _ftueDataProvider;
};
