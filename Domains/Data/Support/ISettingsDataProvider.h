#pragma once

ENUM(SettingType, Music, Sound, Hints AS("Hint"), Notifications AS("Notif")) // AS gives the name in statistics

// Keys in the protected preferences.
struct SettingsKeys {
    static constexpr const char *MusicKey = "MusicSwitch", *SoundKey = "SoundSwitch", *HintSwitchKey = "HintSwitch",
                                *NotificationsSwitchKey = "Notifications";
};

// The player's settings. They belong to the device, not to the saved game.
class ISettingsDataProvider {
public:
    virtual ~ISettingsDataProvider() = default;
    virtual bool NotificationsOn() const = 0;
    virtual bool MusicOn() const = 0;
    virtual bool SoundOn() const = 0;
    virtual bool HintsOn() const = 0;
    // Notifications can be switched on only if the device allows them. Fire SettingsEvent::NotificationsEnabled to ask
    // for permission.
    virtual void ToggleSetting(SettingType setting, bool on) = 0;
};
