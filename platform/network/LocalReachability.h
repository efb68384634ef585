#pragma once
#include "platform/network/IReachabilityVerifier.h"

// For a game that needs no servers, so the network always counts as reachable. Scripts can take it away.
class LocalReachability : public Service, public IReachabilityVerifier {
public:
    ReachabilityStatus Status() const override { return _status; }
    ::ConnectionType ConnectionType() const override {
        return _status == ReachabilityStatus::Verified ? ::ConnectionType::WiFi : ::ConnectionType::None;
    }
    std::string LastError() const override { return {}; }
    std::string Method() const override { return "none"; }
    void Verify() override {}
    void Change(ReachabilityStatus status) {
        _status = status;
        StatusChanged(status);
    }

private:
    ReachabilityStatus _status = ReachabilityStatus::Verified;
};
