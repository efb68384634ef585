#pragma once
#include "platform/network/IReachabilityVerifier.h"

// Whether the game's servers really answer. The game starts and plays without a network, too.
class INetworkingService {
public:
    virtual ~INetworkingService() = default;
    Event<bool> OnNetworkStatusChanged; // true if there is a network now
    virtual bool HasNetwork() const = 0;
    virtual ::ConnectionType CurrentConnectionType() const = 0;
    virtual const std::string& LastError() const = 0;
    virtual void ForceVerification() = 0; // checks again at once
};
