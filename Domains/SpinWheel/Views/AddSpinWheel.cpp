/*
 * Registers the wheel's services; only SpinWheelService is also registered under interfaces, for
 * configuration and launches.
 */
#include "Domains/SpinWheel/SpinWheelPrizes.h"
#include "Domains/SpinWheel/SpinWheelService.h"

void AddSpinWheel(Services& services) {
    services.Add<SpinWheelDataProvider>();
    services.Add<SpinWheelPrizes>();
    services.Add<SpinWheelService, IRemoteConfigLoader, IAppLaunchHandler, ILobbyLaunchHandler>();
}
