#pragma once
#include "platform/network/IReachabilityVerifier.h"

// Whether the internet can really be reached, not only some cable. The game never needs it to start or to play.
class INetworkingService {
public:
    virtual ~INetworkingService() = default;
    Event<bool> OnNetworkStatusChanged; // whether it is there now
    virtual bool HasNetwork() const = 0;
    virtual ::ConnectionType CurrentConnectionType() const = 0;
    virtual const std::string& LastError() const = 0;
    virtual void ForceVerification() = 0; // looks again at once
};
