#include "Domains/Networking/NetworkQualityService.h"

static constexpr size_t MostSamples = 10, FewestSamples = 3;
static constexpr int64_t Remembered = 5 * 60'000;         // ms
static constexpr float Slow = 102'400, VerySlow = 51'200; // bytes a second

void NetworkQualityService::TrackDownloadMetric(int64_t bytes, float durationMs) {
    _recentDownloads.push_back({float(bytes) / std::max(durationMs, 1.f) * 1000, Clocks::UtcNow()});
    auto isOld = [](auto& sample) { return sample.Time < Clocks::UtcNow() - Remembered; };
    while (_recentDownloads.size() > MostSamples || isOld(_recentDownloads.front())) _recentDownloads.pop_front();
}

bool NetworkQualityService::IsLikelySlowConnection() const {
    if (_recentDownloads.size() < FewestSamples) return _verifier->ConnectionType() != ConnectionType::WiFi;
    double sum = 0, squares = 0, count = double(_recentDownloads.size());
    for (auto& sample : _recentDownloads) sum += double(sample.BytesPerSecond);
    double mean = sum / count;
    for (auto& sample : _recentDownloads) squares += std::pow(double(sample.BytesPerSecond) - mean, 2);
    auto newest = [this](size_t back) { return _recentDownloads[_recentDownloads.size() - back].BytesPerSecond; };
    bool isSlow = newest(1) < Slow && newest(2) < Slow && newest(3) < Slow;
    bool isVerySlow = newest(1) < VerySlow || newest(2) < VerySlow;
    return isSlow || isVerySlow || std::sqrt(squares / count) > mean / 2;
}
