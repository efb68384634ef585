/*
 * Finds the addresses of a time server and asks them for the time over UDP without holding up the
 * caller. ServerLookup resolves a numeric address at once and leaves a name to a thread.
 * TimeQuestion then sends one request per address, each on its own socket, and IsDone polls these
 * sockets until a packet passes IsSound and UnixMs has converted its time. Addresses may be read
 * only after the lookup's IsDone is true.
 */
#include "Domains/Core/TimeQuestion.h"

#include <cerrno>
#include <netdb.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

static std::vector<sockaddr_in> Resolve(const std::string& host, const std::string& port, int flags = 0) {
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_flags = flags;
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_DGRAM;
    std::vector<sockaddr_in> addresses;
    if (getaddrinfo(host.c_str(), port.c_str(), &wanted, &found) != 0) return addresses;
    for (auto* one = found; one; one = one->ai_next) {
        auto& address = addresses.emplace_back();
        std::memcpy(&address, one->ai_addr, sizeof address);
    }
    freeaddrinfo(found);
    return addresses;
}

ServerLookup::ServerLookup(const std::string& server) {
    auto colon = server.find(':');
    auto host = server.substr(0, colon), port = colon == server.npos ? "123" : server.substr(colon + 1);
    // A numeric host needs no network, so this attempt is quick and fails at once for a name.
    _search->Addresses = Resolve(host, port, AI_NUMERICHOST);
    _search->IsDone = !_search->Addresses.empty();
    if (_search->IsDone) return;
    // The thread shares ownership of the result, so it can finish even after the ServerLookup is
    // gone.
    std::thread([search = _search, host, port] {
        search->Addresses = Resolve(host, port);
        // Set last, so whoever sees true also sees the complete list. The list is empty if the
        // lookup failed.
        search->IsDone = true;
    }).detach();
}

// ---- requests and answers have 48 bytes each

namespace {
constexpr size_t packetSize = 48, echoAt = 24, timeAt = 40;

uint32_t BigEndian(const char* bytes) {
    uint32_t value;
    std::memcpy(&value, bytes, sizeof value);
    return ntohl(value);
}

// 32 bits of seconds since 1900, and 32 bits for their fraction. The seconds start again at 0 in 2036.
int64_t UnixMs(const char* bytes) {
    int64_t seconds = BigEndian(bytes), fraction = BigEndian(bytes + 4);
    // Small values belong to the count that starts in 2036, so the result covers the years 1968 to
    // 2104.
    if (seconds < 1ll << 31) seconds += 1ll << 32;
    // The fraction counts in units of 1/2^32 s: 2^31 gives 500 ms.
    return (seconds - 2'208'988'800) * 1000 + (fraction * 1000 >> 32);
}

// Accepts only a server's answer (mode 4) from a clock that is synchronised. The mark must match
// too: Ask puts it where a request has its sending time, and a server copies that field to echoAt.
bool IsSound(std::string_view packet, const std::array<char, 8>& mark) {
    if (packet.size() < packetSize) return false;
    int warning = uint8_t(packet[0]) >> 6, mode = packet[0] & 7, distance = uint8_t(packet[1]);
    bool knowsTheTime = warning != 3 && distance >= 1 && distance <= 15;
    return knowsTheTime && mode == 4 && !std::memcmp(&packet[echoAt], mark.data(), mark.size()) &&
           BigEndian(&packet[timeAt]) != 0;
}
} // namespace

TimeQuestion::TimeQuestion(std::span<const sockaddr_in> addresses) {
    Random random;
    for (char& byte : _mark) byte = char(random.Next(1, 256));
    for (auto& address : addresses) Ask(address);
}
TimeQuestion::~TimeQuestion() {
    for (int socket : _sockets) close(socket);
}

void TimeQuestion::Ask(const sockaddr_in& address) {
    int socket = ::socket(AF_INET, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (socket < 0) return;
    _sockets.push_back(socket);
    std::array<char, packetSize> packet{0x1b}; // a client's request, version 3
    std::ranges::copy(_mark, &packet[timeAt]);
    // For UDP, connect sends nothing. It limits the socket to packets from this address and lets
    // recv report errors such as a refused port.
    if (connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0)
        // If sending fails, it looks like a server that doesn't answer.
        (void)!send(socket, packet.data(), packet.size(), 0);
}

bool TimeQuestion::Listen(int socket) {
    std::array<char, 512> packet;
    ssize_t size;
    // Reads until nothing is waiting. An empty datagram has size 0 and doesn't end the loop, as it
    // is no sign of a closed connection.
    while ((size = recv(socket, packet.data(), packet.size(), 0)) >= 0)
        if (IsSound({packet.data(), size_t(size)}, _mark)) _networkTime = UnixMs(&packet[timeAt]);
    return errno == EAGAIN || errno == EINTR;
}

bool TimeQuestion::IsDone() {
    std::erase_if(_sockets, [this](int socket) {
        // Once a time is known, no further socket is read. A silent server keeps its socket open,
        // so silence alone never makes this done and the caller needs its own time limit.
        if (_networkTime || Listen(socket)) return false;
        close(socket);
        return true;
    });
    return _networkTime || _sockets.empty();
}
