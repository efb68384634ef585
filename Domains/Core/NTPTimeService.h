#pragma once
#include "Domains/Data/Core/INTPTimeService.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/network/IReachabilityVerifier.h"
#include "platform/remote/IRemoteConfiguration.h"

// Gets the time from the servers in the configuration, so that players gain nothing by changing the device clock.
class NTPTimeService : public Service, public INTPTimeService, public IUtcTimeProvider, public IStartupStep {
public:
    ~NTPTimeService() override;
    void Start() override;

    // Saved timers need the true time. Until a server answers, the game uses the device clock.
    StartupPhase Phase() const override { return StartupPhase::TimeSync; }
    Task<> Prepare(Progress) override;
    Task<> StartNTPTimeSync() override;
    bool IsNtpTimeSynced() const override { return _isNtpTimeSynced; }
    DateTime TrueUtcNow() const override { return DateTime::FromUnixMs(Clocks::UncorrectedNow() + _offset); }
    int64_t LocalTimeOffset() const override { return _offset; }

private:
    void SyncOnce();
    Task<bool> SyncWith(std::string server);
    Task<int64_t> MeasureOffset(std::string server, float timeoutSeconds);
    void RegisterAsUtcTimeProvider();

    Inject<IRemoteConfiguration> _configuration;
    Inject<IReachabilityVerifier> _verifier;
    std::vector<std::string> _ntpServers; // each a host, or host:port
    Task<> _sync;
    int _failures = 0;   // how many attempts have failed since the sync began
    int64_t _offset = 0; // how many ms the device clock is behind
    bool _isNtpTimeSynced = false;
};
