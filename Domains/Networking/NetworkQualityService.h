#pragma once
#include "platform/network/IReachabilityVerifier.h"
#include <deque>

// Judges by the last downloads whether the connection is slow.
class NetworkQualityService : public Service {
public:
    void TrackDownloadMetric(int64_t bytes, float durationMs);
    bool IsLikelySlowConnection() const;

private:
    struct Sample {
        float BytesPerSecond;
        int64_t Time; // UTC ms
    };
    std::deque<Sample> _recentDownloads; // the newest last
    Inject<IReachabilityVerifier> _verifier;
};
