#pragma once
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// Events about the balances. To show a balance, read it from ICurrencyDataProvider. Nothing fires
// CurrencySet yet.
ENUM(CurrencyEvent, CurrencySet = 0, CurrencyUpdate = 1, CurrencyVisualUpdate = 2, CurrencyOutOf = 3,
     CurrencyUnlimited = 4, CurrencyEnergyPauseUpdate = 5, ReportUpdate = 6)

// A requested change. The amount that was really added or spent may be smaller.
struct CurrencyUpdateData {
    ::CurrencyType CurrencyType{};
    uint32_t FromAmount = 0;
    int32_t Delta = 0;
    bool UseVisualDelay = false; // true: the bar only changes when the flight arrives
    std::vector<AnalyticsParameter> Analytics;
};

struct UnlimitedCurrencyData {
    ::CurrencyType CurrencyType{}; // only energy can be unlimited
    bool IsUnlimited = false;      // false: the period ends now
    float TimeInMinutes = 0;       // the time that is added to a running period
    bool Loaded = false;           // true: the period was restored at the start, so there are no effects
};

template <> struct Carried<CurrencyEvent::CurrencySet> : With<CurrencyType, int32_t> {};
template <> struct Carried<CurrencyEvent::CurrencyUpdate> : With<CurrencyUpdateData> {};
// The amount that the bar shows.
template <> struct Carried<CurrencyEvent::CurrencyVisualUpdate> : With<CurrencyType, int64_t> {};
template <> struct Carried<CurrencyEvent::CurrencyOutOf> : With<CurrencyType> {};
template <> struct Carried<CurrencyEvent::CurrencyUnlimited> : With<UnlimitedCurrencyData> {};
template <> struct Carried<CurrencyEvent::CurrencyEnergyPauseUpdate> : With<bool> {}; // true: all energy timers pause
// How much the balance has really changed.
template <> struct Carried<CurrencyEvent::ReportUpdate> : With<CurrencyType, int32_t> {};
using CurrencyObserver = Observer<CurrencyEvent>;

// Pauses all energy timers until the last lock is released.
[[nodiscard]] inline SharedLock PauseEnergy() {
    static SharedLocks locks(
        [](bool paused) { CurrencyObserver::FireEvent<CurrencyEvent::CurrencyEnergyPauseUpdate>(paused); });
    return locks.Hold();
}
