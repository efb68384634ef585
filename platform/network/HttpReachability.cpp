/*
 * Derives the state of the network from the counters of the shared HTTP client, which include all
 * requests of the game. Tick compares them with the last known values: a new answer means
 * Verified, a new silence starts a round of questions. Only a round without any answer leads to
 * Offline, and then Tick repeats the round after each pause.
 */
#include "platform/network/HttpReachability.h"
#include "platform/network/ManagedHttpClient.h"
#include <ifaddrs.h>
#include <net/if.h>

static constexpr int LongestAnswer = 5; // seconds
static constexpr double Pause = 10;     // seconds between two attempts while no server answers

void HttpReachability::Tick(float) {
    auto metrics = ManagedHttpClient::Shared().Metrics();
    if (std::exchange(_answers, metrics.Answers) != metrics.Answers) Become(ReachabilityStatus::Verified);
    bool isThere = _status == ReachabilityStatus::Verified;
    // The silences are only marked as seen when a round ends. Until then this calls Verify every
    // frame, which starts no second round.
    if (isThere ? _silences != metrics.Silences : Clocks::Now(Clock::Real) >= _asksAgain) Verify();
}

static bool IsDeviceConnected() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool isThere = false;
    // The loopback interface runs even without a network, so it doesn't count.
    for (auto* each = all; each; each = each->ifa_next)
        isThere |= (each->ifa_flags & (IFF_RUNNING | IFF_LOOPBACK)) == IFF_RUNNING;
    freeifaddrs(all);
    return isThere;
}

::ConnectionType HttpReachability::ConnectionType() const {
    bool isConnected = _status == ReachabilityStatus::Verified || IsDeviceConnected();
    return isConnected ? ::ConnectionType::WiFi : ::ConnectionType::None;
}

void HttpReachability::Verify() {
    if (_question.Done()) _question = AskAll();
}

Task<> HttpReachability::AskAll() {
    std::vector<Task<HttpReply>> replies;
    for (auto& server : _servers)
        replies.push_back(AskServer({.Url = server, .Method = "HEAD", .Seconds = LongestAnswer}));
    auto all = co_await All(replies);
    _silences = ManagedHttpClient::Shared().Metrics().Silences; // silences up to here have been checked
    _asksAgain = Clocks::Now(Clock::Real) + Pause;
    // Any status will do, even 404. Tick then notices the new answer and sets Verified.
    if (std::ranges::any_of(all, &HttpReply::Status)) co_return;
    _lastError = all.front().Problem();
    Become(ReachabilityStatus::Offline);
}

void HttpReachability::Become(ReachabilityStatus status) {
    // The new status is stored before the event, so listeners that ask for it get the new one.
    if (std::exchange(_status, status) != status) StatusChanged(status);
}
