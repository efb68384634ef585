#pragma once
#include <atomic>

struct HttpRequest {
    std::string Url;
    std::string Method = "GET";
    std::vector<std::string> Headers; // "Name: value"
    std::optional<std::string> Body;
    int Seconds = 20;              // for all of it; an answer that stands still is given up after 10
    int64_t MostBytes = 100 << 20; // a longer answer is none
    bool NewConnection = false;    // otherwise one that is still open is used again
};

struct HttpReply {
    long Status = 0; // 0: no whole answer came, Error tells why
    std::string Error;
    std::string Body;
    std::map<std::string, std::string> Headers; // names in small letters

    bool IsGood() const { return Status / 100 == 2; }
    std::string Header(const std::string& name) const; // empty: there is none
    std::string Problem() const { return Error.empty() ? "status " + std::to_string(Status) : Error; }
};

// How far an answer is, to be looked at from another thread.
struct HttpTransfer {
    std::atomic<int64_t> Received = 0, Expected = 0;
    std::atomic<bool> GivenUp = false;
};

// Asks over HTTP and waits for the answer, so it belongs on a worker thread, and on one at a time. Its connection stays
// open for the next question.
class HttpClient {
public:
    HttpClient();
    HttpReply Ask(const HttpRequest& request) { return Ask(request, _own); }
    HttpReply Ask(const HttpRequest& request, HttpTransfer& transfer);
    void GiveUp() {
        _own.GivenUp = true;
    } // from any thread: the running question fails at once, and so do all later ones

private:
    std::shared_ptr<void> _connection;
    HttpTransfer _own;
};

using HttpProgress = std::function<void(int64_t received, int64_t expected)>; // once a frame; 0 when nobody knows

// Asks from the game, up to 8 questions at a time. Whoever stops waiting stops the download.
Task<HttpReply> AskServer(HttpRequest request, HttpProgress progress = {});

std::string PercentEncoded(std::string_view text, std::string_view kept = {}); // as one part of an address
