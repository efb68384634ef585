#pragma once
#include "engine/core/Record.h"

ENUM(NotificationType, None, RwardCalendar, FullEnergy, FullCases, DailyChallengeStart, DailyChallengeOutOfTime)

struct NotificationSetting {
    NotificationType Id{};
    std::string Name; // for the log
    std::string Title, Text;
    int32_t LifeTimeCap = 0;     // after so many it rests; 0: never
    uint32_t RefreshDays = 0;    // how long, times the rests so far
    uint32_t OutOfTimeHours = 0; // before the end of the daily challenge; 0: none is sent
    FIELDS(Id, Name, Title, Text, LifeTimeCap, RefreshDays, OutOfTimeHours)
    bool operator==(const NotificationSetting&) const = default;
};

// When the player is asked whether notifications may come.
struct NotificationPromptSetting {
    int32_t PromptRewardCalendar = 0;          // the first time, on this day of the calendar
    int32_t PromptRewardCalendarFrequency = 0; // days to the next time, for each refusal
    int32_t RewardGems = 0;
    FIELDS(PromptRewardCalendar, PromptRewardCalendarFrequency, RewardGems)
    bool operator==(const NotificationPromptSetting&) const = default;
};

struct NotificationsConfiguration {
    std::vector<NotificationSetting> Notifications;
    std::optional<NotificationPromptSetting> PromptSettings;
    FIELDS(Notifications, PromptSettings)
    bool operator==(const NotificationsConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<NotificationsConfiguration>(); // compiled once, with its sheet
