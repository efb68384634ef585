#pragma once
#include "Domains/Data/Core/Observer.h"

// What the player switches in the settings. The first one carries whether the system allows notifications.
ENUM(SettingsEvent, SettingsUserPermission, NotificationsEnabled, HintsToggle)

template <> struct Carried<SettingsEvent::SettingsUserPermission> : With<bool> {};
template <> struct Carried<SettingsEvent::HintsToggle> : With<bool> {}; // true: the board may give hints
using SettingsObserver = Observer<SettingsEvent>;
