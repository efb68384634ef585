#pragma once
#include "Domains/Challenge/ChallengeEvent.h"
#include "Domains/Data/Currency/IBalanceUpdates.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Mediation/IMediationManager.h"

// Turns events of the game into ChallengeUpdated, whether or not a challenge is running.
class ChallengeHub : public Service {
public:
    void Start() override;

private:
    void ListenToBoard();
    void ListenToSketchbook();
    void OnCurrencyUpdated(CurrencyType currency, int32_t delta);
    void OnBoosterActivated(const GridItemPtr& booster);

    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IBalanceUpdates> _balance;
    Inject<IMediationManager> _mediationManager;
};
