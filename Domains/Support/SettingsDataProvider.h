#pragma once
#include "Domains/Data/Notifications/INotificationSystem.h"
#include "Domains/Data/Support/ISettingsDataProvider.h"

// Keeps the settings, and asks the device for permission to send notifications.
class SettingsDataProvider : public Service, public ISettingsDataProvider {
public:
    void Start() override;
    bool NotificationsOn() const override;
    bool MusicOn() const override;
    bool SoundOn() const override;
    bool HintsOn() const override;
    void ToggleSetting(SettingType setting, bool on) override;

private:
    void SwitchNotifications(bool on);
    void EnableNotifications();
    void OnPermissionAnswered();
    Inject<INotificationSystem> _notificationSystem;
};
