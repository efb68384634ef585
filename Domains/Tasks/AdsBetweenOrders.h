#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

// An ad after a served client, when the pause since the last one is over. Who is busy then sees none.
class AdsBetweenOrders : public Service {
    void Start() override;
    Task<> ShowInterstitial();

    Task<> _next; // waits for its moment
    Inject<IMediationManager> _mediationManager;
    Inject<IMediationConfiguration> _mediationConfiguration;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IFreeMoment> _moment;
};
