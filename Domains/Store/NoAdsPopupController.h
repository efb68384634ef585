#pragma once
#include "Domains/Data/Mediation/IMediationOffersDataProvider.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/INoAdsState.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Store/StoreDataProvider.h"

// Offers an end to the ads when an episode has begun, unless another offer takes the moment.
class NoAdsPopupController : public Service {
public:
    struct Today {
        int32_t Cap = 0;       // of offers
        int32_t Frequency = 0; // ads from one offer to the next; 0: any number
        int32_t Offered = 0, AdsSeen = 0;
        bool IsDue() const { return Offered < Cap && (Frequency == 0 || (AdsSeen - 1) % Frequency == 0); }
    };

private:
    void Start() override;
    void Decide(int32_t episode);
    Today CountToday() const;

    Running _decision;
    Inject<StoreDataProvider> _store;
    Inject<INoAdsState> _noAds;
    Inject<IMediationOffersDataProvider> _ads;
    Inject<IMediationConfiguration> _mediationConfiguration;
    Inject<IPopupManager> _popupManager;
    Inject<ITasksDataProvider> _episode;
    Inject<IFreeMoment> _moment;
};
