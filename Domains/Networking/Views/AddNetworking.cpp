#include "Domains/Data/Core/IVersion.h"
#include "Domains/Networking/NetworkQualityService.h"
#include "Domains/Networking/NetworkingService.h"
#include "platform/network/ManagedHttpClient.h"

void AddNetworking(Services& services) {
    ManagedHttpClient::SetVersion(Inject<IVersion>()->GetVersion());
    services.Add<NetworkingService, INetworkingService>();
    services.Add<NetworkQualityService>();
}
