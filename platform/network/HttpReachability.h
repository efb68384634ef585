#pragma once
#include "platform/network/IReachabilityVerifier.h"

// Follows what the game's servers say to whoever asks them. When one keeps silent all are asked: no answer from any
// means that the network is lost, the next one that it is back.
class HttpReachability : public Service, public IReachabilityVerifier {
public:
    explicit HttpReachability(std::vector<std::string> servers) : _servers(std::move(servers)) {} // an address of each
    void Tick(float seconds) override;
    ReachabilityStatus Status() const override { return _status; }
    ::ConnectionType ConnectionType() const override {
        return _status == ReachabilityStatus::Verified ? ::ConnectionType::WiFi : ::ConnectionType::None;
    }
    std::string LastError() const override { return {}; }
    std::string Method() const override { return "HTTP"; }
    void Verify() override;

private:
    Task<> AskAll();
    void Become(ReachabilityStatus status);

    std::vector<std::string> _servers;
    ReachabilityStatus _status = ReachabilityStatus::PendingVerification;
    int32_t _answers = 0, _silences = 0; // of all questions so far
    double _asksAgain = 0;               // real seconds
    Task<> _question;
};
