/*
 * Adds up the results of finished requests and derives averages from the sums. The code has no
 * lock of its own, so ManagedHttpClient updates and copies the struct under its mutex.
 */
#include "platform/network/HttpConnectionMetrics.h"

static double Milliseconds(HttpConnectionMetrics::Clock::duration time) {
    return std::chrono::duration<double, std::milli>(time).count();
}

void HttpConnectionMetrics::UpdateMetrics(bool success, int64_t bytes, Clock::time_point begun) {
    (success ? SuccessfulRequests : FailedRequests)++;
    // Failed requests add no bytes, but their time still counts in the average.
    if (success) TotalBytesDownloaded += bytes;
    RequestDurations += Clock::now() - begun;
}

double HttpConnectionMetrics::AverageRequestTime() const {
    return Milliseconds(RequestDurations) / std::max(1, SuccessfulRequests + FailedRequests);
}

double HttpConnectionMetrics::SuccessRate() const {
    // The divisor is at least 1, so the rate is 0 before the first request. Three successes and
    // one failure give 0.75.
    return double(SuccessfulRequests) / std::max(1, SuccessfulRequests + FailedRequests);
}

std::string HttpConnectionMetrics::GetMetricsReport() const {
    return Format("Connection metrics for session:\nDuration: %.1fs\nSuccess Rate: %.2f%%\nAvg Request Time: %.1fms\n"
                  "Total Data: %.1fKB\nSuccessful Requests: %d\nFailed Requests: %d",
                  Milliseconds(Clock::now() - StartTime) / 1000, SuccessRate() * 100, AverageRequestTime(),
                  double(TotalBytesDownloaded) / 1024, SuccessfulRequests, FailedRequests);
}
