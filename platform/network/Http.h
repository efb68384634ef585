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
    bool IsSmall = false;          // a question about files: it never waits behind downloads
};

struct HttpReply {
    long Status = 0; // 0: no whole answer came, Error tells why
    std::string Error;
    bool IsTimedOut = false;
    std::string Body;
    std::map<std::string, std::string> Headers; // names in small letters

    bool IsGood() const { return Status / 100 == 2; }
    bool IsRefused() const { return Status / 100 == 4 && Status != 408; } // the same again would change nothing
    std::string Header(const std::string& name) const;                    // empty: there is none
    std::string Problem() const { return Error.empty() ? "status " + std::to_string(Status) : Error; }
};

using StopSign = std::shared_ptr<std::atomic<bool>>; // raised by whoever doesn't want an answer any more

// Asks over HTTP and waits for the answer: for worker threads, one question at a time.
class HttpClient {
public:
    HttpClient();
    HttpReply Ask(HttpRequest request);
    void GiveUp() { *_stop = true; } // from any thread: the running question fails at once, and so do all later ones

private:
    StopSign _stop = std::make_shared<std::atomic<bool>>(false);
};

using HttpProgress = std::function<void(int64_t received, int64_t expected)>; // once a frame; 0 when nobody knows

// Asks from the game. Whoever stops waiting stops the download.
Task<HttpReply> AskServer(HttpRequest request, HttpProgress progress = {});

std::string PercentEncoded(std::string_view text, std::string_view kept = {}); // as one part of an address
