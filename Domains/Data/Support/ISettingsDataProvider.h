#pragma once

ENUM(SettingType, Music, Sound, Hints AS("Hint"), Notifications AS("Notif")) // AS: in statistics

// In the protected preferences.
struct SettingsKeys {
    static constexpr const char *MusicKey = "MusicSwitch", *SoundKey = "SoundSwitch", *HintSwitchKey = "HintSwitch",
                                *NotificationsSwitchKey = "Notifications";
};

// What the player has switched on. It belongs to this device.
class ISettingsDataProvider {
public:
    virtual ~ISettingsDataProvider() = default;
    virtual bool NotificationsOn() const = 0;
    virtual bool MusicOn() const = 0;
    virtual bool SoundOn() const = 0;
    virtual bool HintsOn() const = 0;
    // Counts at once. Notifications come on only when the device allows them: see SettingsEvent::NotificationsEnabled.
    virtual void ToggleSetting(SettingType setting, bool on) = 0;
};
