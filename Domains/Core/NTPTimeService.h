#pragma once
#include "Domains/Data/Core/ILoggingService.h"
#include "Domains/Data/Core/INTPTimeService.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Startup/IStartupStep.h"

class NTPTimeService : public Service, public INTPTimeService, public IUtcTimeProvider, public IStartupStep {
public:
    // Each server is a host, or host:port, asked in this order. Without any the device clock is taken as it is.
    explicit NTPTimeService(std::vector<std::string> servers) : _ntpServers(std::move(servers)) {}
    ~NTPTimeService() override;

    // Timers of the saved state need the true time; without an answer the device clock holds until one comes.
    StartupPhase Phase() const override { return StartupPhase::TimeSync; }
    Task<> Prepare(Progress) override { return StartNTPTimeSync(); }
    Task<> StartNTPTimeSync() override;
    bool IsNtpTimeSynced() const override { return _isNtpTimeSynced; }
    DateTime TrueUtcNow() const override { return DateTime::FromUnixMs(Clocks::UncorrectedNow() + _offset); }
    int64_t LocalTimeOffset() const override { return _offset; }

private:
    Task<bool> SyncWith(std::string server);
    Task<int64_t> MeasureOffset(std::string server, float timeoutSeconds);
    void RegisterAsUtcTimeProvider();

    Inject<ILoggingService> _logService;
    std::vector<std::string> _ntpServers;
    int64_t _offset = 0; // ms
    bool _isNtpTimeSynced = false;
};
