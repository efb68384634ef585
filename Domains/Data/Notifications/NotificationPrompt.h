#pragma once
#include "engine/core/Preferences.h"

// When the game last asked for permission to send reminders, and how often the player has refused.
struct NotificationPrompt {
    static int32_t TimesRefused() { return Preferences::Secret().Int("notifications_refused"); }
    static void SetTimesRefused(int32_t times) { Preferences::Secret().Set("notifications_refused", times); }
    static int32_t LastTimeRefused() { return Preferences::Secret().Int("last_time_refused"); }
    static void SetLastTimeRefused(int32_t opening) { Preferences::Secret().Set("last_time_refused", opening); }
};
