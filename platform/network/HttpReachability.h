#pragma once
#include "platform/network/IReachabilityVerifier.h"

// Watches all requests to the game's servers. If one isn't answered, this class asks all servers. If none answers, the
// network is lost until the next answer.
class HttpReachability : public Service, public IReachabilityVerifier {
public:
    // The address of each server.
    explicit HttpReachability(std::vector<std::string> servers) : _servers(std::move(servers)) {}
    void Tick(float seconds) override;
    ReachabilityStatus Status() const override { return _status; }
    ::ConnectionType ConnectionType() const override; // the device may be connected while no server answers
    std::string LastError() const override { return _lastError; }
    std::string Method() const override { return "HTTP"; }
    void Verify() override;

private:
    Task<> AskAll();
    void Become(ReachabilityStatus status);

    std::vector<std::string> _servers;
    std::string _lastError; // why the first server didn't answer
    ReachabilityStatus _status = ReachabilityStatus::PendingVerification;
    int32_t _answers = 0, _silences = 0; // among all requests so far
    double _asksAgain = 0;               // the second of real time at which it asks again
    Task<> _question;
};
