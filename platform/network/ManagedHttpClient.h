#pragma once
#include "engine/core/Workers.h"
#include "platform/network/Http.h"
#include "platform/network/HttpConnectionMetrics.h"

// A running request. Other threads can watch it.
struct HttpTransfer {
    HttpRequest Request;
    StopSign Stop;
    HttpReply Reply;                                 // complete when Done
    std::atomic<int64_t> Received = 0, Expected = 0; // bytes
    std::atomic<bool> Done = false;
};

// Handles all of the game's requests, side by side on one thread. Connections stay open for later requests to the same
// server.
class ManagedHttpClient {
public:
    // The first call creates the client and must be on the main thread.
    static ManagedHttpClient& Shared();
    // Tells servers the game's version. Call it before the first request.
    static void SetVersion(std::string_view version);

    ManagedHttpClient();
    ~ManagedHttpClient();
    std::shared_ptr<HttpTransfer> Begin(HttpRequest request, StopSign stop); // any thread may call it
    HttpConnectionMetrics Metrics();

private:
    struct Running;
    void Run();
    bool TakeWaiting(); // returns false if nothing is left to do
    void Watch();
    void Finish(void* question, int result);

    std::shared_ptr<void> _connections;
    std::mutex _mutex;
    std::vector<std::shared_ptr<HttpTransfer>> _waiting;
    bool _isRunning = false;
    HttpConnectionMetrics _metrics;
    std::map<void*, std::unique_ptr<Running>> _running; // used only by the thread
    std::atomic<bool> _ends = false;
    Workers _thread{1};
};
