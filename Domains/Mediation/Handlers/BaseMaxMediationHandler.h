#pragma once
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Store/INoAdsState.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Mediation/FullScreenAds.h"

// All ads of one format. The handler uses its ad units in turn and keeps one ad loaded. After each failure it waits
// longer before it tries again.
class BaseMaxMediationHandler : public Owner {
public:
    explicit BaseMaxMediationHandler(MediationAdUnitType adUnitType) : _adUnitType(adUnitType) {}
    void Init(); // reads the ad units, the first time only
    virtual void Setup() { LoadAd(false); }
    virtual void DisableAds() {}
    virtual bool IsAdAvailable() const { return CanTryToHandle() && IsLoaded(); }
    // Describes the ad that was loaded last.
    const std::optional<AdInfo>& CurrentAdInfo() const { return _currentAdInfo; }

protected:
    virtual bool CanTryToHandle() const { return IsWelcome() && !_noAds->IsNoAdsActive(); }
    bool IsWelcome() const { return _isInitialized && _consent->CanRequestAds(); } // players can withdraw their consent
    bool LoadAd(bool increment); // false if ads aren't allowed now, or there is no ad unit
    void LoadNext() { LoadAd(_adRotationType == MediationAdRotationType::Cycle); }
    void RetryLater();

    MediationAdUnitType AdUnitType() const { return _adUnitType; }
    const MediationAdUnit& Unit(size_t ahead = 0) const;
    const std::vector<MediationAdUnit>& AdUnits() const { return _adUnits; }
    void NextUnit() { ++_currentIndex; }
    void FirstUnit() { _currentIndex = 0; }
    bool IsLoaded() const { return _ads->IsReady(_adUnitType, Unit().AdUnitId); }

    virtual void OnLoaded(const AdInfo&) {}
    virtual void OnLoadFailed() { RetryLater(); }
    virtual void OnDisplayed(const AdInfo&) {}
    virtual void OnDisplayFailed() {}
    virtual void OnHidden(const AdInfo&) {}
    virtual void OnRewardReceived(const AdInfo&) {}

    // Counts the ad in the player's history and in the statistics.
    void ReportWatched(uint32_t PlayerHistory::* total, const char* property, const AdInfo& ad);

    Inject<IAds> _ads;
    Inject<IConsentManager> _consent;
    Inject<INoAdsState> _noAds;
    Inject<ICurrentEpisode> _episode;
    Inject<IMediationConfiguration> _configuration;
    Inject<IPlayerBehavior> _playerBehavior;

private:
    // Calls `react` only for ads of this handler's format.
    template <class Told, class React> void ListenTo(Event<const Told&>& event, React react);
    void ListenToAds();
    void Keep(const AdInfo& ad);
    void Failed(const AdFailure& failure) const;
    void ReportLoad(const AdInfo& ad, const AdFailure* failure = nullptr) const;

    MediationAdUnitType _adUnitType;
    bool _isInitialized = false;
    std::vector<MediationAdUnit> _adUnits;
    MediationAdRotationType _adRotationType{};
    size_t _currentIndex = 0;
    std::optional<AdInfo> _currentAdInfo;
    int _retryAttempt = 0;
    Running _retry;
    Inject<IPlayerIdentify> _player;
};

// Ads that cover the game. The callbacks run a moment after the ad has closed, when the game has its sound back.
class FullScreenMediationHandler : public BaseMaxMediationHandler {
public:
    FullScreenMediationHandler(MediationAdUnitType adUnitType, FullScreenAds& screen)
        : BaseMaxMediationHandler(adUnitType), _screen(screen) {}
    // Returns false if no ad can be shown. `failed` was called then.
    bool ShowAdUnit(std::function<void()> ended, std::function<void()> failed, const std::string& placement = {});

protected:
    void OnDisplayed(const AdInfo& ad) override;
    void OnDisplayFailed() override;
    void OnHidden(const AdInfo& ad) override;
    virtual void ReportClicked(const std::string& /*placement*/) {}
    virtual void ReportShown(const AdInfo&) {}
    int32_t LatencyMs() const { return int32_t((Clocks::Now(Clock::Real) - _clickTime) * 1000); }
    FullScreenAds& _screen;

private:
    double _clickTime = 0;
    std::function<void()> _onReward, _onError;
};
