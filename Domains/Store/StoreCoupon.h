#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Configuration/IConfigurationService.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Mediation/IPlayersAds.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Store/IRvDiscountProgress.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Store/StoreDataProvider.h"

// Some videos, and everything for money costs less for a while, or until something is bought.
class StoreCoupon : public Service,
                    public IAppLaunchHandler,
                    public IRvDiscountProgress,
                    public ISavedDataLoader<StoreSaveData> {
public:
    Event<> Changed; // it began, ended or was used

    const RvDiscountOfferSetting* Offer() const; // nullptr: none for this player, or not yet
    bool IsRunning() const { return _store->ActiveRvDiscountOffer(); }
    int32_t VideosWatched() const;
    TimerPtr TimeLeft() const { return _timer; } // while it runs
    void CountVideo();
    RvDiscountProgress DiscountProgress() const override;

    void TryHandleAppLaunch() override; // announces it
    void LoadSavedData(StoreSaveData&) override { ScheduleEnd(); }

private:
    void Start() override;
    bool CanShowPopup(const RvDiscountOfferSetting& offer) const;
    void ScheduleEnd();
    void Expire();
    void TellEnd(const char* event, const RvDiscountOfferSetting& offer);

    TimerPtr _timer;
    Inject<StoreDataProvider> _store;
    Inject<IPlayersAds> _ads;
    Inject<ITimerService> _timers;
    Inject<IFeatureFlag> _featureFlag;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<ICurrentEpisode> _episode;
    Inject<IFreeMoment> _moment;
    Inject<IPlayerSaveManager> _playerProgress;
};
