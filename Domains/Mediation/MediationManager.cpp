#include "Domains/Mediation/MediationManager.h"

void MediationManager::Start() {
    _applicationLifeCycleService->RegisterHandler(this);
    Listen(_consent->OnConsentGathered, &MediationManager::OnConsentGathered); // may be long after the start
    Listen(_player->Identified, &MediationManager::Initialize);
    Listen(_max->Initialized, &MediationManager::TrySetupAds);
    Listen(_noAds->OnNoAdsActiveChanged, &MediationManager::OnNoAdsChanged);
    auto& videos = _max->RewardedVideos;
    Listen(videos.OnRvAdAvailable, [this](const RewardedVideoData& video) { OnRvAdAvailable(video); });
    Listen(videos.OnRvAdWatched, [this] { OnRvAdWatched(); });
    Listen(videos.OnRvAdBrokenOff, [this] { OnRvAdBrokenOff(); });
    TellNewDays().Forget();
}

// The daily caps end at noon, so there are new videos then.
Task<> MediationManager::TellNewDays() {
    for (;;) {
        co_await UntilUtc(TimeUtils::GetNextUtc12AtNoonTimestamp());
        OnRvAdAvailable({_max->RewardedVideos.IsAdAvailable()});
    }
}

void MediationManager::OnConsentGathered() {
    if (_consent->CanRequestAds()) {
        Initialize();
        return TrySetupAds();
    }
    DisableAds();
    OnRvAdAvailable({false});
}

// The provider needs both the player's consent and number. Either may arrive last.
void MediationManager::Initialize() {
    if (_consent->CanRequestAds() && !_player->PlayerId().empty())
        _max->InitializeAdManagerWithUser(_player->PlayerId());
}

void MediationManager::TrySetupAds() {
    if (!_max->IsInitialized() || !_episode->IsDataReady()) return;
    _max->TrySetupAds();
    if (_noAds->IsNoAdsActive()) return;
    _gate.Begin();
    if (_areBannersWanted) ShowBanners();
}

// ---- videos for a reward

bool MediationManager::IsRewardedAdAvailable(const std::string& placement) const {
    return _max->RewardedVideos.IsAdAvailable(placement);
}

bool MediationManager::ShowRewardedVideoByKey(RewardHandler rewarded, const std::string& placement) {
    auto pay = [=, this](const std::string& watchedAt) {
        if (rewarded) rewarded(watchedAt);
        _gate.VideoEnded();
    };
    return _max->RewardedVideos.ShowRewardedVideo(pay, placement);
}

// ---- ads between orders

bool MediationManager::InterstitialAdAvailable() const { return _gate.IsOpen() && _max->Interstitials.IsAdAvailable(); }

bool MediationManager::ShowInterstitial(std::function<void()> ended, std::function<void()> failed) {
    if (!_gate.IsOpen()) return false;
    auto close = [=, this] {
        if (ended) ended();
        _gate.InterstitialEnded();
    };
    return _max->Interstitials.ShowAdUnit(close, std::move(failed));
}

// ---- banners

void MediationManager::ShowBanners() {
    _areBannersWanted = true;
    if (SeesAds()) _max->Banners.ShowBanners();
}

void MediationManager::HideBanners() {
    _areBannersWanted = false;
    _max->Banners.HideBanners();
}

// ---- time without ads

void MediationManager::DisableAds() {
    _max->DisableAds();
    _gate.Stop();
}

void MediationManager::OnNoAdsChanged(bool isActive) { isActive ? DisableAds() : TrySetupAds(); }

// ---- ads at the start and after a return

// The ad is shown only in the scene that asked for it. In the next scene, the player is already busy.
void MediationManager::TryShowAppOpenAd(std::function<void(bool)> shown) {
    auto tell = [shown](bool wasShown) {
        if (shown) shown(wasShown);
    };
    if (!_max->IsInitialized()) return tell(false);
    _max->AppOpen.PrepareAppOpenAd([=, this, scene = _scenes->CurrentScene()](bool isReady) {
        if (!isReady || _scenes->CurrentScene() != scene) return tell(false);
        _max->AppOpen.ShowAppOpenAd([tell] { tell(true); }, [tell] { tell(false); });
    });
}

Task<> MediationManager::ShowAdOnLaunch() {
    static constexpr float ForProvider = 5, ForAd = 30; // seconds
    if (!Config().IsAppOpenOnLaunch || !_consent->CanRequestAds()) co_return;
    LogGameEvent("app_open_ad_show_attempt");
    co_await Until([this] { return _max->IsInitialized(); }, RealSeconds(ForProvider));
    if (_scenes->CurrentScene() != SceneType::SplashScreen) co_return; // the start has gone on without the ad
    auto isOver = std::make_shared<bool>(false);
    TryShowAppOpenAd([isOver](bool wasShown) {
        if (wasShown) LogGameEvent("app_open_ad_shown");
        *isOver = true;
    });
    co_await Until([isOver] { return *isOver; }, RealSeconds(ForAd));
}

void MediationManager::OnPauseChanged(bool isPaused) {
    if (isPaused && Config().IsAppOpenOnBackground) _max->AppOpen.PrepareAppOpenAd({});
}

void MediationManager::OnReturnedFromBackground(float seconds) {
    if (seconds < float(Config().MinSecondsInBackgroundForAppOpenAd)) return;
    _gate.PlayerIsBack();
    if (Config().IsAppOpenOnBackground) TryShowAppOpenAd();
}
