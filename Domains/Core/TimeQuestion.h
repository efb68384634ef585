#pragma once
#include <atomic>
#include <netinet/in.h>

// Looks up the addresses of a time server on its own thread, because that can take long without a network.
class ServerLookup {
public:
    explicit ServerLookup(const std::string& server); // "host" or "host:port"
    bool IsDone() const { return _search->IsDone; }
    const std::vector<sockaddr_in>& Addresses() const { return _search->Addresses; }

private:
    struct Search {
        std::atomic<bool> IsDone = false;
        std::vector<sockaddr_in> Addresses;
    };
    std::shared_ptr<Search> _search = std::make_shared<Search>();
};

// Asks several addresses of one time server at the same time, over UDP. Uses the first valid answer and ignores all
// other packets. It never waits, so call IsDone every frame.
class TimeQuestion {
public:
    explicit TimeQuestion(std::span<const sockaddr_in> addresses);
    ~TimeQuestion();
    TimeQuestion(const TimeQuestion&) = delete;

    bool IsDone(); // true after an answer, or if no address can answer any more
    std::optional<int64_t> NetworkTime() const { return _networkTime; } // ms since 1970

private:
    void Ask(const sockaddr_in& address);
    bool Listen(int socket); // false: the connection has failed

    std::array<char, 8> _mark; // random bytes in the request. A valid answer repeats them
    std::vector<int> _sockets;
    std::optional<int64_t> _networkTime;
};
