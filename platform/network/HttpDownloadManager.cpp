/*
 * Runs each download as a series of attempts and judges the server by the results. Every attempt
 * first gets a place from the coordinator, then sends the request and may let a worker check the
 * bytes. Failures are counted across all downloads of this manager, and enough of them stop new
 * attempts for BackOffSeconds.
 */
#include "platform/network/HttpDownloadManager.h"
#include "platform/network/DownloadSpeedTracker.h"
#include "platform/network/NetworkResourceCoordinator.h"

static constexpr double BackOffSeconds = 30;
static constexpr int FailuresBeforeBackOff = 3;

static double Now() { return Clocks::Now(Clock::Real); }

static std::string ProblemWith(HttpDownloadManager::Accept accept, std::string bytes) {
    try {
        accept(bytes);
        return "";
    } catch (const std::exception& failure) { return failure.what(); }
}

Task<HttpReply> HttpDownloadManager::Try(HttpRequest request, HttpProgress progress, Accept accept) {
    auto& places = NetworkResourceCoordinator::Shared();
    auto permission =
        co_await (request.IsSmall ? places.AcquireMetadataPermission() : places.AcquireDownloadPermission());
    // The permission lives until this attempt returns, so the pause between attempts holds no
    // place.
    if (!permission) co_return HttpReply{.Error = "too many downloads at once"};
    auto reply = co_await AskServer(std::move(request), std::move(progress));
    if (!reply.IsGood() || !accept) co_return reply;
    // The check takes the body with it, so callers that pass accept shouldn't read it from the
    // reply.
    auto problem = co_await OnWorker(ProblemWith, std::move(accept), std::move(reply.Body));
    if (!problem.empty()) reply = {.Error = problem};
    co_return reply;
}

Task<HttpReply> HttpDownloadManager::DownloadWithRetry(HttpRequest request, HttpProgress progress, Accept accept) {
    // While the manager backs off, the loop doesn't run and the caller gets the last known
    // problem.
    HttpReply reply{.Error = _problem};
    float pause = _firstPause;
    for (int tries = 1; !IsBackingOff(); tries++) {
        double begun = Now();
        reply = co_await Try(request, progress, accept);
        if (reply.IsGood()) _failed = 0, _lastGood = Now();
        if (reply.IsGood() || reply.IsRefused()) break;
        _problem = reply.Problem();
        if (tries == _tries || reply.IsTimedOut) {
            // A timeout is silence only if no other download succeeded since this attempt began.
            CountFailure(reply.IsTimedOut && _lastGood < begun);
            break;
        }
        // With the default values the pauses are 1 and 2 seconds, and the third failure ends the
        // download.
        co_await RealSeconds(std::exchange(pause, pause * 2));
        request.NewConnection = true;
    }
    co_return reply;
}

void HttpDownloadManager::CountFailure(bool isSilent) {
    if (++_failed < FailuresBeforeBackOff && !isSilent) return;
    _backsOffUntil = Now() + BackOffSeconds;
    // After the pause it takes three failed files, or one silence, to back off again.
    _failed = 0;
}

Task<HttpReply> HttpDownloadManager::DownloadWithSizeTracking(HttpRequest request, Tracking tracking) {
    if (!tracking) co_return co_await DownloadWithRetry(std::move(request));
    DownloadSpeedTracker speed;
    auto report = [tracking, now = speed](int64_t received, int64_t expected) mutable {
        float part = expected ? float(received) / float(expected) : 0;
        tracking({part, received, expected, now.UpdateProgress(received)});
    };
    auto reply = co_await DownloadWithRetry(std::move(request), report);
    auto size = int64_t(reply.Body.size());
    tracking({1, size, size, speed.GetAverageSpeed(size)});
    co_return reply;
}
