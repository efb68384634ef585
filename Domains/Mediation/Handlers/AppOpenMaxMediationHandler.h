#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Mediation/Handlers/BaseMaxMediationHandler.h"

// Ads for players who return to the game. New players don't see them, others see few.
class AppOpenMaxMediationHandler : public FullScreenMediationHandler {
public:
    explicit AppOpenMaxMediationHandler(FullScreenAds& screen)
        : FullScreenMediationHandler(MediationAdUnitType::AppOpen, screen) {}
    void Setup() override {} // PrepareAppOpenAd loads the ad, because most players never see one
    using Ready = std::function<void(bool)>;
    void PrepareAppOpenAd(Ready ready); // called at once, or when loading has ended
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
