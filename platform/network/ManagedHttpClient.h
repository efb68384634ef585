#pragma once
#include "engine/core/Workers.h"
#include "platform/network/Http.h"
#include "platform/network/HttpConnectionMetrics.h"

// A question on its way, to be looked at from another thread.
struct HttpTransfer {
    HttpRequest Request;
    StopSign Stop;
    HttpReply Reply;                                 // complete when Done
    std::atomic<int64_t> Received = 0, Expected = 0; // bytes
    std::atomic<bool> Done = false;
};

// The game's one way to the network: a single thread carries all questions side by side. Its connections stay open for
// whoever asks that server next.
class ManagedHttpClient {
public:
    // Made by the first who needs it, on the main thread.
    static ManagedHttpClient& Shared();
    static void SetVersion(std::string_view version); // of the game, for servers; before the first question

    ManagedHttpClient();
    ~ManagedHttpClient();
    std::shared_ptr<HttpTransfer> Begin(HttpRequest request, StopSign stop); // from any thread
    HttpConnectionMetrics Metrics();

private:
    struct Running;
    void Run();
    bool TakeWaiting(); // false: nothing is left to do
    void Watch();
    void Finish(void* question, int result);

    std::shared_ptr<void> _connections;
    std::mutex _mutex;
    std::vector<std::shared_ptr<HttpTransfer>> _waiting;
    bool _isRunning = false;
    HttpConnectionMetrics _metrics;
    std::map<void*, std::unique_ptr<Running>> _running; // of the thread alone
    std::atomic<bool> _ends = false;
    Workers _thread{1};
};
