#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Mediation/IMediationOffersDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Mediation/Handlers/InterstitialMaxMediationHandler.h"

// Videos that pay a reward. Each place has a daily cap. If an interstitial earns more, it is shown instead and pays the
// player the same.
class RewardedVideoMaxMediationHandler : public FullScreenMediationHandler {
public:
    RewardedVideoMaxMediationHandler(FullScreenAds& screen, InterstitialMaxMediationHandler& interstitials)
        : FullScreenMediationHandler(MediationAdUnitType::RewardedVideo, screen), _interstitials(interstitials) {}
    Event<const RewardedVideoData&> OnRvAdAvailable;
    Event<> OnRvAdWatched, OnRvAdBrokenOff;

    using FullScreenMediationHandler::IsAdAvailable;
    bool IsAdAvailable(const std::string& placement) const;
    bool ShowRewardedVideo(IMediationManager::RewardHandler rewarded, const std::string& placement);

protected:
    bool CanTryToHandle() const override { return IsWelcome(); } // players who have bought "no ads" still get videos
    void OnLoaded(const AdInfo&) override { OnRvAdAvailable({true}); }
    void OnLoadFailed() override;
    void OnDisplayed(const AdInfo& ad) override;
    void OnRewardReceived(const AdInfo& ad) override;
    void ReportClicked(const std::string& placement) override { Report("rv_clicked", placement); }

private:
    void Pay(const IMediationManager::RewardHandler& rewarded, const std::string& placement);
    void PayClosedVideo(); // unless it is paid already
    void Report(const char* event, const std::string& placement) const;

    InterstitialMaxMediationHandler& _interstitials;
    bool _isRewarded = false;
    std::function<void()> _unpaid; // pays for a video that has closed without a report
    Running _lateReport;           // the wait for this report. At its end, the video counts as broken off
    Inject<IMediationOffersDataProvider> _offers;
    Inject<IPlayerSaveManager> _playerProgress;
};
