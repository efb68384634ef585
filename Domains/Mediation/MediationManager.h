#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Mediation/IPlayersAds.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Mediation/InterstitialGate.h"
#include "Domains/Mediation/MaxMediationManager.h"

// Decides when ads can be shown, and shows them for all features. Players who have bought time without ads see only the
// videos that they tap for.
class MediationManager : public Service,
                         public IMediationManager,
                         public IMediationBannerController,
                         public IPlayersAds,
                         public IApplicationPauseHandler,
                         public IReturnedFromBackgroundHandler {
public:
    void TrySetupAds(); // called once the player's game is loaded
    Task<> ShowAdOnLaunch();

    bool IsRewardedAdAvailable(const std::string& placement) const override;
    bool ShowRewardedVideoByKey(RewardHandler rewarded, const std::string& placement) override;
    bool InterstitialAdAvailable() const override;
    bool ShowInterstitial(std::function<void()> ended, std::function<void()> failed) override;
    bool IsShowingAd() const override { return _max->IsShowingAd(); }
    void DisableAds() override;
    bool SeesAds() const override { return IsPast(Config().MinimumEpisodeInterstitial); }
    bool HasVideos() const override { return IsPast(Config().MinimumEpisodeRv); }
    void ShowBanners() override;
    void HideBanners() override;
    void DestroyBanners() override { _max->Banners.DestroyBanners(); }

    void TryShowAppOpenAd(std::function<void(bool)> shown = {});
    void OnPauseChanged(bool isPaused) override;
    void OnReturnedFromBackground(float seconds) override;

private:
    void Start() override;
    void Initialize();
    void OnConsentGathered();
    void OnNoAdsChanged(bool isActive);
    Task<> TellNewDays();
    bool IsPast(int32_t episode) const { return _consent->CanRequestAds() && _episode->CurrentEpisodeId() > episode; }
    const ::MediationConfiguration& Config() const { return _configuration->MediationConfiguration(); }

    InterstitialGate _gate;
    bool _areBannersWanted = false; // whether the current scene wants banners, even if there are no ads now
    Inject<MaxMediationManager> _max;
    Inject<IConsentManager> _consent;
    Inject<INoAdsState> _noAds;
    Inject<ICurrentEpisode> _episode;
    Inject<IMediationConfiguration> _configuration;
    Inject<IPlayerIdentify> _player;
    Inject<ISceneDataProvider> _scenes;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};

// The work of the ads in one phase of the game's start.
class MediationStartupStep : public Service, public IStartupStep {
public:
    using Work = Task<> (*)(MediationManager&);
    MediationStartupStep(StartupPhase phase, Work work) : _phase(phase), _work(work) {}
    StartupPhase Phase() const override { return _phase; }
    Task<> Prepare(Progress) override { return _work(*_mediationManager); }

private:
    StartupPhase _phase;
    Work _work;
    Inject<MediationManager> _mediationManager;
};
