#pragma once
#include "Domains/Data/Notifications/INotificationSystem.h"
#include "platform/reminders/Reminders.h"

// Shows the game's reminders as desktop notifications. Desktops have no question for permission, so it is always
// granted. Players can hide notifications in the desktop's own settings.
class NotificationSystem : public Service, public INotificationSystem {
public:
    int32_t OpenedBy = 0; // the reminder that started the game
    void Start() override { _reminders = Reminders::Read(); }
    void Tick(float seconds) override;
    void Dispose() override { WriteChanges(); }

    bool PermissionGranted() const override { return true; }
    void RequestPermission(std::function<void(bool granted)> callback) override {
        After(RealSeconds(0), [callback] { callback(true); });
    }
    void RegisterNotificationChannel() override {}
    void ResetAllDisplayedNotifications() override;
    void ResetAllScheduledNotifications() override;
    void ScheduleNotification(const std::string& title, const std::string& text, uint32_t delaySeconds,
                              NotificationType type) override;
    NotificationStatus GetNotificationStatus(NotificationType type) const override;
    std::vector<int32_t> TakeMessage(int32_t reminder) override;
    std::string GetLastNotificationIntentData() const override {
        return OpenedBy ? std::to_string(OpenedBy) : std::string();
    }

private:
    void CancelDueReminders();
    void WriteChanges();              // runs once a frame, however many reminders have changed
    std::vector<Reminder> _reminders; // all reminders. Shown ones stay until they are reset
    bool _changed = false;
    int64_t _lastLook = 0; // UTC ms
};
