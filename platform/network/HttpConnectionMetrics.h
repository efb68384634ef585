#pragma once
#include <chrono>

// What the connections of this run did.
struct HttpConnectionMetrics {
    using Clock = std::chrono::steady_clock; // the game's own clocks belong to its thread

    int32_t SuccessfulRequests = 0, FailedRequests = 0;
    int32_t Answers = 0, Silences = 0; // whatever a server said; nobody said anything
    int64_t TotalBytesDownloaded = 0;
    Clock::time_point StartTime = Clock::now();
    Clock::duration RequestDurations{}; // of all requests together

    void UpdateMetrics(bool success, int64_t bytes, Clock::time_point begun);
    double AverageRequestTime() const; // ms
    double SuccessRate() const;        // 0 to 1
    std::string GetMetricsReport() const;
};
