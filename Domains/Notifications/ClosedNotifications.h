#pragma once
#include "Domains/Data/Notifications/INotificationSystem.h"

// Answers until the game sends notifications: the player allows none.
class ClosedNotifications : public Service, public INotificationSystem {
public:
    bool PermissionGranted() const override { return false; }
    void RequestPermission(std::function<void(bool)> answered) override { answered(false); }
    void RegisterNotificationChannel() override {}
    void ResetAllDisplayedNotifications() override {}
    void ResetAllScheduledNotifications() override {}
    void ResetAllNotifications() override {}
    void ScheduleNotification(const std::string&, const std::string&, uint32_t, NotificationType) override {}
    int GetNotificationStatus(NotificationType) const override { return 0; }
    std::optional<std::string> GetLastNotificationIntentData() const override { return {}; }
};
