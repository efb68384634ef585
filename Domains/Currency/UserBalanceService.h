#pragma once
#include "Domains/Currency/CurrencyDataProvider.h"
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"

// Changes the balances and runs the two energy timers. The first adds some energy every few minutes, up to the maximum.
// The second ends a period in which energy is free. The first timer pauses during this period and then adds the missed
// energy at once. A lesson may stop both.
class UserBalanceService : public Service,
                           public IUserBalanceService,
                           public ISavedDataLoader<CurrencyBalanceData>,
                           public ISavedDataUpdater {
public:
    void Start() override;
    void LoadSavedData(CurrencyBalanceData& record) override;
    void UpdateSavedData() override { PostponeUnlimitedEnd(); }
    using IUserBalanceService::UpdateCurrency;
    void UpdateCurrency(CurrencyType currency, int32_t delta, bool useVisualDelay,
                        const std::vector<AnalyticsParameter>& analytics) override;

private:
    void OnEnergyCharged();
    void OnEnergyChargedMeanwhile(uint32_t periods);
    void FollowRefillTimer(TimerPtr timer);
    void RestoreRefillTimer();
    void UpdateRefillTimer();
    void StopRefillTimer();

    void OnCurrencyUnlimited(const UnlimitedCurrencyData& data);
    void OnUnlimitedTimeOver();
    void StartUnlimitedTime(float seconds);
    void StopUnlimitedTimer();
    void RestoreUnlimitedTime();
    void PostponeUnlimitedEnd();
    void PauseEnergyUpdate(bool paused);

    Task<> ReportCurrencyUpdate(CurrencyType currency, int32_t applied, std::vector<AnalyticsParameter> analytics);

    CurrencyBalanceData* _userBalance = nullptr;
    TimerPtr _energyTimer, _unlimitedEnergyTimer; // the saved record shares these objects
    bool _isUpdatePaused = false;                 // a lesson is running

    Inject<CurrencyDataProvider> _currencyDataProvider;
    Inject<ITimerService> _timerService;
    Inject<ICurrentEpisode> _currentEpisode;
    Inject<ISceneDataProvider> _sceneDataProvider;
};
