#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

// An ad after a served client, unless the last one was too recent. If the player stays busy for the next few seconds,
// the ad is skipped.
class AdsBetweenOrders : public Service {
    void Start() override;
    Task<> ShowInterstitial();

    Task<> _next; // waits until the player isn't busy
    Inject<IMediationManager> _mediationManager;
    Inject<IMediationConfiguration> _mediationConfiguration;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IFreeMoment> _moment;
};
