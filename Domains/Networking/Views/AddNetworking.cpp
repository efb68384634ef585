#include "Domains/Networking/NetworkingService.h"
#include "platform/network/LocalReachability.h"

void AddNetworking(Services& services) {
    services.Add<LocalReachability, IReachabilityVerifier>();
    services.Add<NetworkingService, INetworkingService>();
}
