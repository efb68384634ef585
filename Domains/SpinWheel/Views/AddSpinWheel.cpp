#include "Domains/SpinWheel/SpinWheelService.h"

void AddSpinWheel(Services& services) {
    services.Add<SpinWheelDataProvider>();
    services.Add<SpinWheelService, IRemoteConfigLoader, IAppLaunchHandler, ILobbyLaunchHandler>();
}
