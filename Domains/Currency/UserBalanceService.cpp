/*
 * Changes balances, tells the game about each change and runs two date timers, one that recharges
 * energy and one that ends free energy. Every change goes through UpdateCurrency, which for energy
 * ends in UpdateRefillTimer. That method alone decides whether the refill timer is stopped, paused
 * or running. Free energy begins and ends with the CurrencyUnlimited event, even when this service
 * starts or ends it itself. Both timers are also placed in the saved record, and LoadSavedData
 * brings them back. It must run before the other work, which uses the record.
 */
#include "Domains/Currency/UserBalanceService.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "UserBalanceService";
static constexpr auto Energy = CurrencyType::Energy;

void UserBalanceService::Start() {
    CurrencyObserver::AddListener<CurrencyEvent::CurrencyEnergyPauseUpdate>(this,
                                                                            &UserBalanceService::PauseEnergyUpdate);
    CurrencyObserver::AddListener<CurrencyEvent::CurrencyUnlimited>(this, &UserBalanceService::OnCurrencyUnlimited);
}

void UserBalanceService::LoadSavedData(CurrencyBalanceData& record) {
    _userBalance = &record;
    _currencyDataProvider->InitBalance(record);
    if (_currencyDataProvider->GetCurrencyChargeSeconds(Energy) < 1)
        LogError("Energy doesn't recharge, because charge_sec is 0. Set it to 1 or more", LogTag);
    // The refill timer comes first. Restoring free time calls UpdateRefillTimer, which would
    // replace or clear the saved refill timer before its time away was counted.
    RestoreRefillTimer();
    RestoreUnlimitedTime();
}

void UserBalanceService::UpdateCurrency(CurrencyType currency, int32_t delta, bool useVisualDelay,
                                        const std::vector<AnalyticsParameter>& analytics) {
    // Taken before the change, so listeners get the old amount and the delta asked for. The report
    // and OnCurrencyUpdated get what was really applied.
    CurrencyUpdateData data{currency, _currencyDataProvider->GetCurrencyAmount(currency), delta, useVisualDelay,
                            analytics};
    int32_t applied = _currencyDataProvider->AddToCurrency(currency, delta);
    ReportCurrencyUpdate(currency, applied, analytics).Forget();
    if (applied != 0) OnCurrencyUpdated(currency, applied);
    CurrencyObserver::FireEvent<CurrencyEvent::CurrencyUpdate>(data);
    if (currency == Energy) UpdateRefillTimer();
}

// ---- energy recharges

void UserBalanceService::OnEnergyCharged() {
    if (_currencyDataProvider->IsCurrencyAtMaxValue(Energy)) return;
    UpdateCurrency(Energy, int32_t(_currencyDataProvider->GetCurrencyAmountPerCharge(Energy)), false, {});
}

// The energy for the time in which the game was closed or energy was free, up to the maximum.
void UserBalanceService::OnEnergyChargedMeanwhile(uint32_t periods) {
    // Resuming reports 0 periods when nothing was missed, and a balance above the maximum would
    // make the missing amount negative.
    if (periods == 0 || _currencyDataProvider->IsCurrencyAtMaxValue(Energy)) return;
    int64_t missing =
        int64_t(_currencyDataProvider->GetCurrencyMaxValue(Energy)) - _currencyDataProvider->GetCurrencyAmount(Energy);
    int64_t charged = int64_t(periods) * _currencyDataProvider->GetCurrencyAmountPerCharge(Energy);
    // With 98 of 100 and three periods of 5 each, 15 are charged but 2 are missing, so 2 are
    // added. The 64-bit values keep long absences from overflowing.
    UpdateCurrency(Energy, int32_t(std::min({charged, missing, int64_t(INT32_MAX)})), false, {});
}

void UserBalanceService::FollowRefillTimer(TimerPtr timer) {
    _energyTimer = std::move(timer);
    Listen(_energyTimer->OnComplete, &UserBalanceService::OnEnergyCharged);
    Listen(_energyTimer->OnResume, &UserBalanceService::OnEnergyChargedMeanwhile);
    // The record gets the same object, not a copy, so it holds the current state of the timer.
    _userBalance->ActiveEnergyTimer = std::shared_ptr<TimerData>(_energyTimer);
}

void UserBalanceService::StopRefillTimer() {
    // The field is cleared before the cancelling, so that code called by it finds no current
    // timer. The method may also be called without one.
    if (auto timer = std::exchange(_energyTimer, nullptr)) _timerService->CancelTimer(timer->Id);
    _userBalance->ActiveEnergyTimer = nullptr;
}

void UserBalanceService::UpdateRefillTimer() {
    uint32_t seconds = _currencyDataProvider->GetCurrencyChargeSeconds(Energy);
    // At the maximum the timer is removed rather than paused, so the next energy spent starts a
    // full period.
    if (_currencyDataProvider->IsCurrencyAtMaxValue(Energy) || seconds < 1) return StopRefillTimer();
    if (!_energyTimer)
        FollowRefillTimer(_timerService->CreateDateTimer(CurrencyKeys::EnergyTimerKey, float(seconds), true));
    // Free energy and lessons only pause the timer. Resuming it later reports the periods missed,
    // and OnEnergyChargedMeanwhile adds them.
    if (_isUpdatePaused || _currencyDataProvider->IsCurrencyUseUnlimited(Energy))
        _timerService->PauseTimer(_energyTimer->Id);
    else _timerService->ResumeTimer(_energyTimer->Id);
}

void UserBalanceService::RestoreRefillTimer() {
    auto& saved = _userBalance->ActiveEnergyTimer;
    if (saved && saved->State != TimerState::Canceled) {
        // Read before resuming, because the energy added then may reach the maximum, and this
        // would clear both the timer and the record's entry.
        auto seconds = uint32_t(saved->InitialDuration);
        FollowRefillTimer(_timerService->RegisterTimer(saved));
        _energyTimer->State = TimerState::Inactive;
        _timerService->ResumeTimer(_energyTimer->Id); // adds the energy for the time away
        // The time away has been counted with the old duration. If the configuration has another
        // one now, the timer is dropped and UpdateRefillTimer creates a new one.
        if (seconds != _currencyDataProvider->GetCurrencyChargeSeconds(Energy)) StopRefillTimer();
    }
    UpdateRefillTimer();
}

// Lessons stop both timers.
void UserBalanceService::PauseEnergyUpdate(bool paused) {
    // Must come before the flag changes: it acts only if a lesson was on until now.
    PostponeUnlimitedEnd();
    _isUpdatePaused = paused;
    if (paused) _timerService->PauseTimer(CurrencyKeys::UnlimitedTimerKey);
    else _timerService->ResumeTimer(CurrencyKeys::UnlimitedTimerKey);
    UpdateRefillTimer();
}

// ---- energy is free for a while

void UserBalanceService::OnCurrencyUnlimited(const UnlimitedCurrencyData& data) {
    if (data.CurrencyType != Energy) return;
    float seconds = data.TimeInMinutes * 60;
    // Written as a negation so that NaN is refused too.
    if (data.IsUnlimited && !(seconds > 0))
        return LogError(Format("Trying set unlimited energy with invalid time: %g", double(data.TimeInMinutes)),
                        LogTag);
    // The flag is set before UpdateRefillTimer, which reads it to choose between pausing and
    // resuming.
    _currencyDataProvider->SetCurrencyUseUnlimited(Energy, data.IsUnlimited);
    if (data.IsUnlimited) StartUnlimitedTime(seconds);
    else StopUnlimitedTimer();
    UpdateRefillTimer();
}

void UserBalanceService::StartUnlimitedTime(float seconds) {
    // The remaining time must be read before the timer is stopped: 9 minutes left and 30 new ones
    // give 39. The stop is needed as well, because CreateDateTimer would return the old timer
    // unchanged for the same id.
    if (_unlimitedEnergyTimer) seconds += _unlimitedEnergyTimer->SecondsLeft;
    StopUnlimitedTimer();
    _unlimitedEnergyTimer = _timerService->CreateDateTimer(CurrencyKeys::UnlimitedTimerKey, seconds);
    Listen(_unlimitedEnergyTimer->OnComplete, &UserBalanceService::OnUnlimitedTimeOver);
    _userBalance->ActiveUnlimitedEnergyTimer = std::shared_ptr<TimerData>(_unlimitedEnergyTimer);
    // Free time given during a lesson waits for its end, like the time that was already running.
    if (_isUpdatePaused) _timerService->PauseTimer(CurrencyKeys::UnlimitedTimerKey);
}

// Players keep the free time that is left when a lesson begins, however long it takes.
void UserBalanceService::PostponeUnlimitedEnd() {
    // The clock goes on while the timer is paused, so its end would come too early. The end is set
    // again to now plus the seconds left.
    if (_isUpdatePaused && _unlimitedEnergyTimer)
        _unlimitedEnergyTimer->EndTimestamp = TimeUtils::AddSecondsToUtcTimestamp(
            TimeUtils::GetCurrentUtcTimestampMillis(), _unlimitedEnergyTimer->SecondsLeft);
}

void UserBalanceService::StopUnlimitedTimer() {
    if (auto timer = std::exchange(_unlimitedEnergyTimer, nullptr)) _timerService->CancelTimer(timer->Id);
    _userBalance->ActiveUnlimitedEnergyTimer = nullptr;
}

void UserBalanceService::OnUnlimitedTimeOver() {
    // Sent as an event rather than handled here, so that other listeners learn of the end too.
    // OnCurrencyUnlimited then clears the flag and the timer.
    CurrencyObserver::FireEvent<CurrencyEvent::CurrencyUnlimited>(UnlimitedCurrencyData{Energy, false});
}

void UserBalanceService::RestoreUnlimitedTime() {
    // Taken out of the record first. If time is left, StartUnlimitedTime puts a new timer there,
    // otherwise the entry stays empty.
    auto saved = std::exchange(_userBalance->ActiveUnlimitedEnergyTimer, nullptr);
    if (!saved) return;
    // Never more than was left when the game ended, because the clock may have been set back.
    auto seconds =
        std::min(float(TimeUtils::GetSecondsBetweenTimestampAndUtcNow(saved->EndTimestamp)), float(saved->SecondsLeft));
    // An end that has passed gives a negative number and restores nothing. The event carries
    // minutes, which OnCurrencyUnlimited turns back into seconds.
    if (seconds > 0)
        CurrencyObserver::FireEvent<CurrencyEvent::CurrencyUnlimited>(
            UnlimitedCurrencyData{Energy, true, seconds / 60, true});
}

// ---- analytics

// Every report contains the episode, so reports wait until it is loaded.
Task<> UserBalanceService::ReportCurrencyUpdate(CurrencyType currency, int32_t applied,
                                                std::vector<AnalyticsParameter> analytics) {
    // The analytics parameters come by value, because the caller's list may be gone when the wait
    // is over.
    auto name = EnumUtils<CurrencyType>::GetDisplayName(currency);
    if (!co_await Until([this] { return _currentEpisode->IsDataReady(); }, GameSeconds(20))) {
        LogError(Format("Timeout while waiting for tasks data to be ready for currency update reporting. "
                        "Currency: %s, Delta: %d",
                        name.c_str(), int(applied)),
                 LogTag);
        co_return;
    }
    // From here the sign of the applied amount decides: -3 is reported as a price of 3, and 100 as
    // an amount of 100. The 64-bit conversion keeps the lowest int32_t from overflowing when its
    // sign is removed.
    bool spent = applied < 0;
    std::vector<AnalyticsParameter> parameters = {
        {"episode_number", _currentEpisode->CurrentEpisodeId()},
        {"currency", StringUtils::ToLower(name)},
        {spent ? "price" : "amount", std::abs(int64_t(applied))},
        {"screen", StringUtils::ToLower(EnumUtils<SceneType>::GetDisplayName(_sceneDataProvider->CurrentScene()))}};
    parameters.insert(parameters.end(), analytics.begin(), analytics.end());
    // Earnings other than Xp go out without naming a handler. Spending, Xp and changes of 0 name a
    // single one.
    bool forAll = applied > 0 && currency != CurrencyType::Xp;
    // For spending, listeners are told before the event is logged, for earnings after it.
    if (applied <= 0) CurrencyObserver::FireEvent<CurrencyEvent::ReportUpdate>(currency, applied);
    LogGameEvent(spent ? "SC_spend" : "SC_earn", parameters,
                 forAll ? std::nullopt : std::optional(AnalyticsHandlerType::Mixpanel));
    if (applied > 0) CurrencyObserver::FireEvent<CurrencyEvent::ReportUpdate>(currency, applied);
}
