#pragma once
#include "Domains/Data/Notifications/Configs/NotificationsConfiguration.h"

ENUM(NotificationStatus, NotAvailable = -1, Unknown = 0, Scheduled = 1, Delivered = 2)

// The messages that the device shows for the game, even while the game is closed.
class INotificationSystem {
public:
    Event<int32_t> Tapped; // fires when a notification is tapped while the game runs
    virtual ~INotificationSystem() = default;
    virtual bool PermissionGranted() const = 0;
    virtual void RequestPermission(std::function<void(bool granted)> callback) = 0; // calls back in a later frame
    virtual void RegisterNotificationChannel() = 0;
    virtual void ResetAllDisplayedNotifications() = 0;
    virtual void ResetAllScheduledNotifications() = 0;
    void ResetAllNotifications() {
        ResetAllDisplayedNotifications();
        ResetAllScheduledNotifications();
    }
    virtual void ScheduleNotification(const std::string& title, const std::string& text, uint32_t delaySeconds,
                                      NotificationType type) = 0;
    virtual NotificationStatus GetNotificationStatus(NotificationType type) const = 0;
    // Removes the message that showed this notification. Returns everything that it announced.
    virtual std::vector<int32_t> TakeMessage(int32_t notification) = 0;
    virtual std::string GetLastNotificationIntentData() const = 0; // empty: no notification opened the game
};
