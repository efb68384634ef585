#pragma once
#include "Domains/Data/Networking/INetworkingService.h"

// Answers until the game looks for a network.
class ClosedNetwork : public Service, public INetworkingService {
public:
    bool HasNetwork() const override { return false; }
    ConnectionType CurrentConnectionType() const override { return ConnectionType::None; }
    const std::string& LastError() const override { return _none; }
    void ForceVerification() override {}

private:
    std::string _none;
};
