#pragma once
#include "Domains/Data/Core/Observer.h"

// SettingsUserPermission carries whether the device allows notifications, HintsToggle whether the board gives hints.
// NotificationsEnabled asks for the permission.
ENUM(SettingsEvent, SettingsUserPermission, NotificationsEnabled, HintsToggle)

template <> struct Carried<SettingsEvent::SettingsUserPermission> : With<bool> {};
template <> struct Carried<SettingsEvent::HintsToggle> : With<bool> {};
using SettingsObserver = Observer<SettingsEvent>;
