#pragma once
#include "engine/core/Record.h"

ENUM(NotificationType, None, RewardCalendar, FullEnergy, FullCases, DailyChallengeStart, DailyChallengeOutOfTime)

struct NotificationSetting {
    NotificationType Id{};
    std::string Name; // for the log
    std::string Title, Text;
    int32_t LifeTimeCap = 0;     // after so many ignored ones there is a pause; 0: no limit
    uint32_t RefreshDays = 0;    // length of the first pause; the second is twice as long, and so on
    uint32_t OutOfTimeHours = 0; // how long before the end of the daily challenge it comes; 0: no reminder
    FIELDS(Id, Name, Title, Text, LifeTimeCap, RefreshDays, OutOfTimeHours)
    bool operator==(const NotificationSetting&) const = default;
};

// When the game asks for permission to send notifications.
struct NotificationPromptSetting {
    int32_t PromptRewardCalendar = 0;          // the game first asks on this day of the calendar
    int32_t PromptRewardCalendarFrequency = 0; // days until it asks again, times the number of refusals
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
extern template const RecordType& engine::RecordOf<NotificationsConfiguration>(); // compiled only with its sheet
