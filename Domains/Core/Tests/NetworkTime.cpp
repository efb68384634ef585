/*
 * Tests the time service against UDP servers on the loopback address, whose answers a test can
 * spoil or hold back. Sync builds the services on a test clock, and its Run takes turns: the
 * servers answer what has arrived, then a frame moves the game on by 0.1 s. Long timeouts
 * therefore pass quickly. The last test runs the whole game as a separate program, with the server
 * on its own thread.
 */
#include "Domains/Core/NTPTimeService.h"
#include "Domains/Core/Tests/TestClock.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/core/Tests/TestFolder.h"
#include "platform/network/LocalReachability.h"
#include "platform/remote/LocalRemoteConfiguration.h"

#include <chrono>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace {
using Packet = std::string;

// A time server on this machine, whose answers the test can make wrong.
class TimeServer {
public:
    std::function<void(Packet& answer)> Spoil = [](Packet&) {};
    bool IsSilent = false;
    int Asked = 0;

    explicit TimeServer(uint32_t seconds, uint32_t fraction = 0) : _seconds(seconds), _fraction(fraction) {
        // Port 0 lets the system choose a free port, which getsockname then reads back. Several
        // servers can thus run side by side.
        sockaddr_in here{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof here;
        REQUIRE(bind(_socket, reinterpret_cast<sockaddr*>(&here), size) == 0);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&here), &size);
        _port = ntohs(here.sin_port);
    }
    ~TimeServer() { close(_socket); }
    std::string Name(const char* host = "127.0.0.1") const { return host + Format(":%d", _port); }

    void Serve() {
        char question[100];
        sockaddr_in asker{};
        socklen_t size = sizeof asker;
        auto got = recvfrom(_socket, question, sizeof question, 0, reinterpret_cast<sockaddr*>(&asker), &size);
        // The socket doesn't block, so without a waiting question this returns at once. One call
        // answers one question at most.
        if (got < 0) return;
        ++Asked;
        CHECK(got == 48);
        // In bits this is 00 011 011: no leap warning, version 3, and mode 3 for a client.
        CHECK(question[0] == 0x1b);
        if (IsSilent) return;
        Packet answer(48, '\0');
        answer[0] = 0x1c; // a server's answer, version 3
        answer[1] = 2;
        // The asker's own send time goes back to it as the origin time, by which it can tell that
        // the answer belongs to its question.
        std::memcpy(&answer[24], question + 40, 8);
        // NTP sends whole seconds and a fraction in units of 1/2^32 s, both in network byte order.
        uint32_t time[] = {htonl(_seconds), htonl(_fraction)};
        std::memcpy(&answer[40], time, 8);
        Spoil(answer);
        sendto(_socket, answer.data(), answer.size(), 0, reinterpret_cast<sockaddr*>(&asker), size);
    }

private:
    int _socket = socket(AF_INET, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    uint32_t _seconds, _fraction;
    int _port = 0;
};

struct Sync : TestClock {
    // Must come before the references below, which are initialized from it in the order of
    // declaration.
    Services Scope;
    LogCatcher Log;
    LocalRemoteConfiguration& Values =
        Scope.Add<LocalRemoteConfiguration, IRemoteConfiguration>([] { return LocalRemoteConfiguration::Values(); });
    LocalReachability& Network = Scope.Add<LocalReachability, IReachabilityVerifier>();
    NTPTimeService& Time = Scope.Add<NTPTimeService>();
    explicit Sync(std::vector<std::string> servers) {
        Scope.Start();
        // Setting the servers after the start is early enough, because the service reads the list
        // when a sync begins.
        Values.Replace({{"TimeServers", ToJson(servers)}});
    }
    float Run(std::vector<TimeServer*> servers, int sleepMs = 0) { // game seconds it took
        double start = Clocks::Now(Clock::Game);
        for (auto sync = Time.StartNTPTimeSync(); !sync.Done();) {
            for (auto* server : servers) server->Serve();
            // Frames alone take hardly any real time, which a lookup by name may need.
            std::this_thread::sleep_for(std::chrono::milliseconds(sleepMs));
            Loop::Frame(0.1f);
        }
        return float(Clocks::Now(Clock::Game) - start);
    }
};
// Less the 2,208,988,800 seconds from 1900 to 1970, this is 1,704,067,200, the same moment as the
// next constant.
constexpr uint32_t newYear2024 = 3'913'056'000; // seconds since 1900
constexpr int64_t newYear2024Ms = 1'704'067'200'000;
} // namespace

TEST_CASE("the game's clock is corrected once a server has answered") {
    // 1u << 31 is half of 2^32, so the server is half a second past the new year, which gives the
    // 500 ms below.
    TimeServer server(newYear2024, 1u << 31);
    {
        Sync sync({server.Name()});
        CHECK(TimeUtils::GetCurrentUtcTimestampMillis() == sync.Now);
        sync.Run({&server});
        CHECK(sync.Time.IsNtpTimeSynced());
        CHECK(TimeUtils::GetCurrentUtcTimestampMillis() == newYear2024Ms + 500);
        sync.Pass(60);
        // The offset stays the same while the clock moves on: 60,000 + 500 ms.
        CHECK(Clocks::UtcNow() == newYear2024Ms + 60'500);
    }
    TestClock clock;
    CHECK(TimeUtils::GetCurrentUtcTimestampMillis() == clock.Now); // without the service, there is no correction
}

TEST_CASE("the time is right after 2036, when a time server's seconds start again at 0") {
    TimeServer server(1000);
    Sync sync({server.Name()});
    sync.Run({&server});
    // The 32 bits of seconds run out at 06:28:16 that day, and 1,000 seconds more are 16 minutes
    // and 40 seconds.
    CHECK(sync.Time.TrueUtcNow().Text() == "2036-02-07T06:44:56Z");
}

TEST_CASE("only a valid answer sets the clock") {
    // Each entry breaks one thing in an otherwise good answer. 0xdc sets both leap bits, which
    // means an unsynchronized clock; stratum 0 in byte 1 marks a refusal; byte 30 belongs to the
    // returned send time.
    const std::pair<const char*, std::function<void(Packet&)>> faults[] = {
        {"too short", [](Packet& p) { p.pop_back(); }},
        {"a question, not an answer", [](Packet& p) { p[0] = 0x1b; }},
        {"the server does not know the time", [](Packet& p) { p[0] = char(0xdc); }},
        {"go away", [](Packet& p) { p[1] = 0; }},
        {"answers somebody else", [](Packet& p) { p[30] ^= 1; }},
        {"no time in it", [](Packet& p) { std::fill_n(&p[40], 8, '\0'); }},
    };
    for (auto& [what, spoil] : faults) {
        CAPTURE(what);
        TimeServer bad(newYear2024), good(newYear2024);
        bad.Spoil = spoil;
        Sync sync({bad.Name(), good.Name()});
        sync.Run({&bad, &good});
        // The bad server uses up its three attempts, then the first answer of the good one ends
        // the sync.
        CHECK(bad.Asked == 3);
        CHECK(good.Asked == 1);
        CHECK(TimeUtils::GetCurrentUtcTimestampMillis() == newYear2024Ms);
    }
}

TEST_CASE("without any answer the device clock goes on") {
    TimeServer silent(newYear2024);
    silent.IsSilent = true;
    Sync sync({silent.Name(), "127.0.0.1:1"}); // nobody listens on the second one
    // The silent server costs 3 + 6 + 9 s of timeouts and 1 + 2 s of pauses, 21 s in all. The
    // closed port fails quickly and adds little more than its own 3 s of pauses.
    CHECK(sync.Run({&silent}) < 30);           // players wait for it
    CHECK(!sync.Time.IsNtpTimeSynced());
    // Three attempts for each of the two servers.
    CHECK(sync.Log.Count("warning [NTPTimeService] Attempt") == 6);
    CHECK(sync.Log.Count("error [NTPTimeService] Failed to sync time with all") == 1);
    CHECK(TimeUtils::GetCurrentUtcTimestampMillis() == sync.Now);
}

TEST_CASE("a time server is found by its name") {
    TimeServer server(newYear2024);
    Sync sync({server.Name("localhost")});
    sync.Run({&server}, 5);
    CHECK(sync.Time.IsNtpTimeSynced());
}

TEST_CASE("a desktop that names no servers keeps its own time") {
    Sync sync({});
    sync.Run({});
    CHECK(sync.Time.IsNtpTimeSynced());
    // The offset is still 0, so the true time equals the device's.
    CHECK(sync.Time.TrueUtcNow().UnixMs() == sync.Now);
}

TEST_CASE("the start waits for one attempt, and another one follows when the network is back") {
    Sync sync({"127.0.0.1:1"});
    auto start = sync.Time.Prepare({});
    for (int frame = 0; frame < 3; ++frame) Loop::Frame(0.1f);
    // The closed port makes the first attempt fail within these frames, and Prepare gives up while
    // the sync goes on with its retries.
    CHECK(start.Done());
    CHECK(start.State()->Error); // the step has failed
    // These 10 s cover the pauses of 1 and 2 s. The first sync has to be over, because SyncOnce
    // starts no other beside it.
    for (int frame = 0; frame < 100; ++frame) Loop::Frame(0.1f);
    CHECK(sync.Log.Count("error [NTPTimeService] Failed to sync time with all") == 1);
    TimeServer server(newYear2024);
    sync.Values.Replace({{"TimeServers", ToJson(std::vector{server.Name()})}});
    // The sync begins within this call, so the question is already waiting when the server is
    // served.
    sync.Network.Change(ReachabilityStatus::Verified);
    server.Serve();
    Loop::Frame(0.1f);
    CHECK(TimeUtils::GetCurrentUtcTimestampMillis() == newYear2024Ms);
}

TEST_CASE("setting the clock a day ahead and restarting the game gives no energy") {
    constexpr uint32_t Until1970 = 2'208'988'800;
    TimeServer server(Until1970 + uint32_t(std::time(nullptr)));
    // std::system blocks this thread until the game ends, so the server needs another. Declared
    // after the server, the jthread is stopped and joined before the socket is closed.
    std::jthread serving([&](std::stop_token stop) {
        for (; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(1))) server.Serve();
    });
    TestFolder folder;
    // Energy is set to 0 and the clock put 86,400 s, one day, ahead. If the restarted game
    // believed the device clock, energy would have grown back and the last check would fail.
    WriteFile(folder.Path / "script", "until taskBar 60\nbalance Energy 0\nclock 86400\nrestart\nuntil taskBar 60\n"
                                      "has energy 0\n");
    auto play = OTTILIE_PROGRAM " --headless --size 270x480 --data " + folder.Path.string() + " --clock " +
                server.Name() + " --play " + (folder.Path / "script").string();
    CHECK(std::system(play.c_str()) == 0);
}
