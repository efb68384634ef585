#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

// An ad after a served client, when the pause since the last one is over. It never takes anything out of the player's
// hands: who is busy sees none.
class AdsBetweenOrders : public Service {
    void Start() override;
    Task<> ShowInterstitial();
    bool IsCalm() const;

    double _lastDrag = -1; // real seconds
    Task<> _next;          // waits for its moment
    Inject<IMediationManager> _mediationManager;
    Inject<IMediationConfiguration> _mediationConfiguration;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IPopupManager> _popupManager;
};
