#pragma once
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// What happens to the balances, told to everybody. Whoever shows one reads it from ICurrencyDataProvider.
ENUM(CurrencyEvent, CurrencySet = 0, CurrencyUpdate = 1, CurrencyVisualUpdate = 2, CurrencyOutOf = 3,
     CurrencyUnlimited = 4, CurrencyEnergyPauseUpdate = 5, ReportUpdate = 6)

// A change that somebody asked for. What was really added or spent may be less.
struct CurrencyUpdateData {
    ::CurrencyType CurrencyType{};
    uint32_t FromAmount = 0;
    int32_t Delta = 0;
    bool UseVisualDelay = false; // the bar counts when the flight has arrived
    std::vector<AnalyticsParameter> Analytics;
};

struct UnlimitedCurrencyData {
    ::CurrencyType CurrencyType{}; // only energy can be unlimited
    bool IsUnlimited = false;      // false: it ends now
    float TimeInMinutes = 0;       // added to a period that runs
    bool Loaded = false;           // it ran already: no fanfare
};

template <> struct Carried<CurrencyEvent::CurrencySet> : With<CurrencyType, int32_t> {};
template <> struct Carried<CurrencyEvent::CurrencyUpdate> : With<CurrencyUpdateData> {};
template <> struct Carried<CurrencyEvent::CurrencyVisualUpdate> : With<CurrencyType, int64_t> {}; // as the bar shows it
template <> struct Carried<CurrencyEvent::CurrencyOutOf> : With<CurrencyType> {};
template <> struct Carried<CurrencyEvent::CurrencyUnlimited> : With<UnlimitedCurrencyData> {};
template <> struct Carried<CurrencyEvent::CurrencyEnergyPauseUpdate> : With<bool> {}; // true: all energy clocks stand
template <> struct Carried<CurrencyEvent::ReportUpdate> : With<CurrencyType, int32_t> {}; // what really changed
using CurrencyObserver = Observer<CurrencyEvent>;

// All energy clocks stand until the last lock is gone: whoever stops them has no need to start them again.
[[nodiscard]] inline SharedLock PauseEnergy() {
    static SharedLocks locks(
        [](bool paused) { CurrencyObserver::FireEvent<CurrencyEvent::CurrencyEnergyPauseUpdate>(paused); });
    return locks.Hold();
}
