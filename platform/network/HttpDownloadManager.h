#pragma once
#include "platform/network/DownloadProgressInfo.h"
#include "platform/network/Http.h"

// Brings files from one server, and asks again when it stumbles. One that keeps silent or fails file after file is left
// in peace for a while: then all who still want something from it hear so at once.
class HttpDownloadManager : public Owner {
public:
    using Accept = std::function<void(const std::string& bytes)>; // on a worker; throws when the file is no good
    using Tracking = std::function<void(const DownloadProgressInfo&)>;

    // The first pause in seconds; each next one lasts twice as long.
    explicit HttpDownloadManager(int tries = 3, float firstPause = 1) : _tries(tries), _firstPause(firstPause) {}

    // What did not come says why.
    Task<HttpReply> DownloadWithRetry(HttpRequest request, HttpProgress progress = {}, Accept accept = {});
    Task<HttpReply> DownloadWithSizeTracking(HttpRequest request, Tracking tracking); // its last report is always full
    bool IsBackingOff() const { return Clocks::Now(Clock::Real) < _asksAgain; }

private:
    Task<HttpReply> Try(HttpRequest request, HttpProgress progress, Accept accept);
    void CountFailure(bool isSilent);

    int _tries;
    float _firstPause;
    int _failed = 0; // files in a row
    double _lastGood = -1, _asksAgain = 0;
    std::string _problem;
};
