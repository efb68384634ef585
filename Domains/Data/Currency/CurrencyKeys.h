#pragma once

struct CurrencyKeys {
    static constexpr const char* EnergyTimerKey = "currency_energy_time";
    static constexpr const char* UnlimitedTimerKey = "currency_unlimited_timer";
    static constexpr const char* UnlimitedUiKey = "unlimited_timer_ui";
    // For analytics: what the player spent something on, and where earnings came from.
    static constexpr const char* AnalyticsActionKey = "action_name";
    static constexpr const char* AnalyticsSoftCurrencySourceKey = "sc_source";
};

struct CurrencyLocalizationKeys {
    static constexpr const char* OutOfCoins = "NOT ENOUGH COINS";
    static constexpr const char* OutOfGems = "NOT ENOUGH GEMS";
};
