#include "Domains/Networking/NetworkQualityService.h"
#include "Domains/Networking/NetworkingService.h"
#include "platform/network/LocalReachability.h"

void AddNetworking(Services& services) {
    services.Add<LocalReachability, IReachabilityVerifier>();
    services.Add<NetworkingService, INetworkingService>();
    services.Add<NetworkQualityService>();
}
