#pragma once
#include <atomic>
#include <netinet/in.h>

// Looks up where a time server is, on a thread of its own: a lost network can hold it up for long.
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

// Asks several addresses of one time server at once, over UDP. The first sound answer counts; everything else that
// arrives is taken for noise. It never waits: ask IsDone every frame.
class TimeQuestion {
public:
    explicit TimeQuestion(std::span<const sockaddr_in> addresses);
    ~TimeQuestion();
    TimeQuestion(const TimeQuestion&) = delete;

    bool IsDone();                                                      // answered, or nobody is left who could answer
    std::optional<int64_t> NetworkTime() const { return _networkTime; } // ms since 1970

private:
    void Ask(const sockaddr_in& address);
    bool Listen(int socket); // false: nothing will come from there any more

    std::array<char, 8> _mark; // sent along, comes back with a true answer
    std::vector<int> _sockets;
    std::optional<int64_t> _networkTime;
};
