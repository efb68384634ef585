#pragma once
#include "platform/network/DownloadProgressInfo.h"
#include "platform/network/Http.h"

// Downloads files from one server, and tries again after errors. If the server is silent or fails for several files in
// a row, all downloads fail at once for a while.
class HttpDownloadManager : public Owner {
public:
    using Accept = std::function<void(const std::string& bytes)>; // runs on a worker; throws if the file is bad
    using Tracking = std::function<void(const DownloadProgressInfo&)>;

    // firstPause is in seconds. Each further pause is twice as long.
    explicit HttpDownloadManager(int tries = 3, float firstPause = 1) : _tries(tries), _firstPause(firstPause) {}

    // If the download fails, the reply says why.
    Task<HttpReply> DownloadWithRetry(HttpRequest request, HttpProgress progress = {}, Accept accept = {});
    Task<HttpReply> DownloadWithSizeTracking(HttpRequest request, Tracking tracking); // the last report says 100%
    bool IsBackingOff() const { return Clocks::Now(Clock::Real) < _backsOffUntil; }

private:
    Task<HttpReply> Try(HttpRequest request, HttpProgress progress, Accept accept);
    void CountFailure(bool isSilent);

    int _tries;
    float _firstPause;
    int _failed = 0; // how many files in a row have failed
    double _lastGood = -1, _backsOffUntil = 0;
    std::string _problem;
};
