#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Configuration/IConfigurationService.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Mediation/IMediationOffersDataProvider.h"
#include "Domains/Data/Mediation/IPlayersAds.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Store/IRvDiscountProgress.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Store/StoreDataProvider.h"

// After some videos, the player's next purchase for money in the shop costs less, if it comes in time.
class StoreCoupon : public Service,
                    public IAppLaunchHandler,
                    public IRvDiscountProgress,
                    public ISavedDataLoader<StoreSaveData> {
public:
    Event<> Changed; // fires when the coupon has started, ended or was used, or when a video was counted

    const RvDiscountOfferSetting* Offer() const; // nullptr: no coupon for this player now
    bool IsRunning() const { return _store->ActiveRvDiscountOffer(); }
    int32_t VideosWatched() const;
    TimerPtr TimeLeft() const { return _timer; } // null if no coupon is running
    void CountVideo();
    RvDiscountProgress DiscountProgress() const override;

    void TryHandleAppLaunch() override; // announces the coupon at the next free moment
    bool CanBeAnnounced() const;        // ask again when that moment has come
    void LoadSavedData(StoreSaveData&) override { ScheduleEnd(); }

private:
    void Start() override;
    std::string Obstacle() const; // why this player can't earn a coupon now, for the log. Empty: nothing is in the way
    void Begin(const RvDiscountOfferSetting& offer);
    void ScheduleEnd();
    void Expire();
    void TellEnd(const char* event, const RvDiscountOfferSetting& offer);

    TimerPtr _timer;
    Inject<StoreDataProvider> _store;
    Inject<IPlayersAds> _ads;
    Inject<IMediationOffersDataProvider> _videos;
    Inject<ITimerService> _timers;
    Inject<IFeatureFlag> _featureFlag;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<ICurrentEpisode> _episode;
    Inject<IFreeMoment> _moment;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<IPlayerStateSaver> _saver;
};
