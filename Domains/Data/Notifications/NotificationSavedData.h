#pragma once
#include "engine/core/Record.h"

// How often one type of notification was sent and ignored.
struct NotificationSchedules {
    int32_t ID = 0;
    int32_t TimesSent = 0;         // how often it was sent in the current cycle
    int32_t FullCyclesIgnored = 0; // how many cycles in a row the player has ignored
    DateTime NextResetTime;        // a time of the device's own clock
    DateTime Notification;         // unused, but keeps its place in saved games

    FIELDS(ID, TimesSent, FullCyclesIgnored, NextResetTime, Notification)
    bool operator==(const NotificationSchedules&) const = default;
};

struct NotificationSavedData {
    std::vector<::NotificationSchedules> NotificationSchedules;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(NotificationSchedules, PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const NotificationSavedData&) const = default;
};
