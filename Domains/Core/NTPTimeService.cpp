/*
 * Measures how far the device clock is from a time server's and installs the difference as the
 * correction of the game's clocks. A sync goes through the configured servers in order, with up to
 * three attempts each, and ends at the first good answer. Prepare and a verified network both
 * begin it through SyncOnce; Prepare then watches _sync and _failures to see when it can stop
 * waiting.
 */
#include "Domains/Core/NTPTimeService.h"
#include "Domains/Core/TimeQuestion.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "engine/core/Log.h"
#include <stdexcept>

static constexpr const char* LogTag = "NTPTimeService";
static constexpr int MaxRetries = 3;
static constexpr float BaseTimeoutSeconds = 3, DnsTimeoutSeconds = 5;
static constexpr size_t AddressesPerServer = 3;

NTPTimeService::~NTPTimeService() {
    // Only the registered provider takes the correction back. Otherwise the end of an older
    // service would undo the work of a newer one.
    if (TimeUtils::UtcTimeProvider != this) return;
    TimeUtils::UtcTimeProvider = nullptr;
    Clocks::SetCorrection(0);
}

void NTPTimeService::RegisterAsUtcTimeProvider() {
    TimeUtils::UtcTimeProvider = this;
    Clocks::SetCorrection(_offset);
}

void NTPTimeService::Start() {
    Listen(_verifier->StatusChanged, [this](ReachabilityStatus status) {
        if (status == ReachabilityStatus::Verified) SyncOnce();
    });
}

void NTPTimeService::SyncOnce() {
    // A sync that is still running isn't started twice. After one that failed, the next call
    // begins a new one.
    if (!_isNtpTimeSynced && _sync.Done()) _sync = StartNTPTimeSync();
}

// The start of the game waits for the first attempt only. Without a network, more attempts wouldn't help.
Task<> NTPTimeService::Prepare(Progress) {
    SyncOnce();
    co_await Until([this] { return _sync.Done() || _failures > 0; }, RealSeconds(BaseTimeoutSeconds));
    if (!_isNtpTimeSynced) throw std::runtime_error("no time server has answered yet");
}

Task<> NTPTimeService::StartNTPTimeSync() {
    _failures = 0;
    FromJson(_configuration->GetRemoteConfigJsonValue("TimeServers"), _ntpServers);
    for (size_t i = 0; i < _ntpServers.size(); ++i) {
        auto server = _ntpServers[i];
        LogInfo(Format("Attempting NTP sync with server %zu/%zu: %s", i + 1, _ntpServers.size(), server.c_str()));
        if (co_await SyncWith(server)) co_return;
        LogWarning("All retry attempts failed for " + server + ", trying next server...", LogTag);
    }
    // An empty list counts as synced, without a provider being registered or the offset being
    // touched.
    _isNtpTimeSynced = _ntpServers.empty();
    if (_isNtpTimeSynced) co_return;
    LogError("Failed to sync time with all available NTP servers", LogTag);
    LogGameEvent("ntp_sync_failed_max_retries", {}, AnalyticsHandlerType::Mixpanel);
}

Task<bool> NTPTimeService::SyncWith(std::string server) {
    for (int attempt = 1; attempt <= MaxRetries; ++attempt) {
        // The pauses grow, and the timeouts with them: attempts 1 to 3 wait 0, 1 and 2 s first,
        // then up to 3, 6 and 9 s for an answer.
        if (attempt > 1) co_await GameSeconds(float(attempt - 1));
        try {
            _offset = co_await MeasureOffset(server, BaseTimeoutSeconds * float(attempt));
            _isNtpTimeSynced = true;
            RegisterAsUtcTimeProvider();
            LogInfo(Format("Successfully synced with %s on attempt %d. Offset: %lldms", server.c_str(), attempt,
                           static_cast<long long>(_offset)));
            co_return true;
        } catch (const std::exception& failure) {
            ++_failures;
            LogWarning(Format("Attempt %d/%d failed for %s: %s", attempt, MaxRetries, server.c_str(), failure.what()),
                       LogTag);
        }
    }
    co_return false;
}

Task<int64_t> NTPTimeService::MeasureOffset(std::string server, float timeoutSeconds) {
    ServerLookup lookup(server);
    co_await Until([&] { return lookup.IsDone(); }, GameSeconds(DnsTimeoutSeconds));
    // A lookup that ran out of time and one without a result both throw, which SyncWith counts as
    // a failed attempt.
    if (!lookup.IsDone() || lookup.Addresses().empty())
        throw std::runtime_error("No IPv4 addresses found for " + server);

    std::span addresses = lookup.Addresses();
    TimeQuestion question(addresses.first(std::min(addresses.size(), AddressesPerServer)));
    co_await Until([&] { return question.IsDone(); }, GameSeconds(timeoutSeconds));
    if (!question.NetworkTime()) throw std::runtime_error("All IP addresses failed to respond");
    // Server time 10,000 ms and device time 9,000 ms give 1,000: the device is behind. It has to
    // be the uncorrected clock, or an earlier correction would be missing from the new offset.
    co_return *question.NetworkTime() - Clocks::UncorrectedNow();
}
