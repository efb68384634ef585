/*
 * Registers the support services under their interfaces; the device and app store are the desktop
 * and store-less ones.
 */
#include "Domains/Support/SettingsDataProvider.h"
#include "platform/appstore/NoAppStore.h"
#include "platform/device/DesktopDevice.h"

void AddSupport(Services& services) {
    services.Add<DesktopDevice, IDevice>();
    services.Add<NoAppStore, IAppStore>();
    services.Add<SettingsDataProvider, ISettingsDataProvider>();
}
