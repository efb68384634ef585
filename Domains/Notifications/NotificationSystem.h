#pragma once
#include "Domains/Data/Notifications/INotificationSystem.h"
#include "platform/reminders/Reminders.h"

// The reminders of this game among the desktop's messages. A desktop asks nobody for leave: its own settings say what
// is shown.
class NotificationSystem : public Service, public INotificationSystem {
public:
    int32_t OpenedBy = 0;  // the reminder that started the game
    Event<int32_t> Tapped; // one that found it running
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
    std::string GetLastNotificationIntentData() const override {
        return OpenedBy ? std::to_string(OpenedBy) : std::string();
    }

private:
    void CancelDueReminders();
    void WriteChanges();              // once for all that was planned in a frame
    std::vector<Reminder> _reminders; // shown ones stay until they are reset
    bool _changed = false;
    float _sinceLook = 0;  // seconds
    int64_t _lastLook = 0; // UTC ms
};
