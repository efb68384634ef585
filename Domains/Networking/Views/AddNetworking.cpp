#include "Domains/Networking/ClosedNetwork.h"

void AddNetworking(Services& services) { services.Add<ClosedNetwork, INetworkingService>(); }
