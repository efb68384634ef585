#include "Domains/Support/SettingsDataProvider.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Support/SettingsEvent.h"
#include "engine/core/Preferences.h"

void SettingsDataProvider::Start() {
    SettingsObserver::AddListener<SettingsEvent::NotificationsEnabled>(this,
                                                                       &SettingsDataProvider::EnableNotifications);
}

bool SettingsDataProvider::NotificationsOn() const {
    return Preferences::Secret().Bool(SettingsKeys::NotificationsSwitchKey, false);
}
bool SettingsDataProvider::MusicOn() const { return MusicManager::Active(); }
bool SettingsDataProvider::SoundOn() const { return SfxManager::Active(); }
bool SettingsDataProvider::HintsOn() const { return Preferences::Secret().Bool(SettingsKeys::HintSwitchKey, true); }

static void Store(const char* key, bool on) {
    Preferences::Secret().Set(key, on);
    Preferences::Secret().Save();
}

static void Report(SettingType setting, bool on) {
    LogGameEvent(StringUtils::ToLower(EnumUtils<SettingType>::GetDisplayName(setting)) + (on ? "_on" : "_off"));
}

void SettingsDataProvider::ToggleSetting(SettingType setting, bool on) {
    switch (setting) {
    case SettingType::Music: MusicManager::ToggleSound(on); break; // both managers store it themselves
    case SettingType::Sound: SfxManager::ToggleSound(on); break;
    case SettingType::Hints:
        Store(SettingsKeys::HintSwitchKey, on);
        SettingsObserver::FireEvent<SettingsEvent::HintsToggle>(on);
        break;
    case SettingType::Notifications: return SwitchNotifications(on);
    }
    Report(setting, on);
}

void SettingsDataProvider::SwitchNotifications(bool on) {
    if (on && !_notificationSystem->PermissionGranted()) return;
    Store(SettingsKeys::NotificationsSwitchKey, on);
    Report(SettingType::Notifications, on);
    if (!on) _notificationSystem->ResetAllNotifications();
}

void SettingsDataProvider::EnableNotifications() {
    _notificationSystem->RegisterNotificationChannel();
    if (_notificationSystem->PermissionGranted()) return OnPermissionAnswered();
    _notificationSystem->RequestPermission([self = Ref(this)](bool) {
        if (!self) return;
        LogGameEvent("accept_notif", {{"native", self->_notificationSystem->PermissionGranted() ? "true" : "false"}});
        self->OnPermissionAnswered();
    });
}

// The setting is stored before the event fires, because its listeners plan reminders.
void SettingsDataProvider::OnPermissionAnswered() {
    bool granted = _notificationSystem->PermissionGranted();
    SwitchNotifications(granted);
    SettingsObserver::FireEvent<SettingsEvent::SettingsUserPermission>(granted);
}
