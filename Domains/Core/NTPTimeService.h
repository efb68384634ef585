#pragma once
#include "Domains/Data/Core/INTPTimeService.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/network/IReachabilityVerifier.h"
#include "platform/remote/IRemoteConfiguration.h"

// Asks the time servers of the configuration how late it is: who sets the device clock gains nothing.
class NTPTimeService : public Service, public INTPTimeService, public IUtcTimeProvider, public IStartupStep {
public:
    ~NTPTimeService() override;
    void Start() override;

    // Timers of the saved state need the true time; without an answer the device clock holds until one comes.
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
    int _failures = 0;   // of this sync
    int64_t _offset = 0; // ms
    bool _isNtpTimeSynced = false;
};
