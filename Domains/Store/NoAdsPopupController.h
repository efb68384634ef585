#pragma once
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Store/NoAdsDataProvider.h"

// Offers time without ads when an episode begins, unless another offer opens.
class NoAdsPopupController : public Service {
public:
    struct Today {
        int32_t Cap = 0;       // how many offers a day there are at most
        int32_t Frequency = 0; // how many ads there are between two offers; 0: any number
        int32_t Offered = 0, AdsSeen = 0;
        bool IsDue() const { return Offered < Cap && (Frequency == 0 || (AdsSeen - 1) % Frequency == 0); }
    };

private:
    void Start() override;
    void Decide(int32_t episode);
    Today CountToday() const;

    Running _decision;
    Inject<StoreDataProvider> _store;
    Inject<NoAdsDataProvider> _noAds;
    Inject<IMediationConfiguration> _mediationConfiguration;
    Inject<IPopupManager> _popupManager;
    Inject<ITasksDataProvider> _episode;
    Inject<IFreeMoment> _moment;
};
