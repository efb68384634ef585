#pragma once
#include "Domains/Data/Notifications/Configs/NotificationsConfiguration.h"

// The device's notifications: they come while the game is closed.
class INotificationSystem {
public:
    virtual ~INotificationSystem() = default;
    virtual bool PermissionGranted() const = 0;
    virtual void RequestPermission(std::function<void(bool granted)> answered) = 0;
    virtual void RegisterNotificationChannel() = 0;
    virtual void ResetAllDisplayedNotifications() = 0;
    virtual void ResetAllScheduledNotifications() = 0;
    virtual void ResetAllNotifications() = 0;
    virtual void ScheduleNotification(const std::string& title, const std::string& text, uint32_t delaySeconds,
                                      NotificationType type) = 0;
    virtual int GetNotificationStatus(NotificationType type) const = 0;           // as the device counts it
    virtual std::optional<std::string> GetLastNotificationIntentData() const = 0; // of the one that opened the game
};
