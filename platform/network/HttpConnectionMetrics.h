#pragma once
#include <chrono>

// Statistics of this run's connections.
struct HttpConnectionMetrics {
    using Clock = std::chrono::steady_clock; // the game's own clocks work only on its thread

    int32_t SuccessfulRequests = 0, FailedRequests = 0;
    int32_t Answers = 0, Silences = 0; // any status counts as an answer
    int64_t TotalBytesDownloaded = 0;
    Clock::time_point StartTime = Clock::now();
    Clock::duration RequestDurations{}; // how long all requests took together

    void UpdateMetrics(bool success, int64_t bytes, Clock::time_point begun);
    double AverageRequestTime() const; // ms
    double SuccessRate() const;        // 0 to 1
    std::string GetMetricsReport() const;
};
