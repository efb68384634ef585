#pragma once
#include <atomic>

struct HttpRequest {
    std::string Url;
    std::string Method = "GET";
    std::vector<std::string> Headers; // "Name: value"
    std::optional<std::string> Body;
    int Seconds = 20;              // how long the whole request may take. It also fails after 10 seconds without data
    int64_t MostBytes = 100 << 20; // a longer answer counts as a failure
    bool NewConnection = false;    // false: an open connection may be used again
    bool IsSmall = false;          // small requests never wait for downloads
};

struct HttpReply {
    long Status = 0; // 0: there was no complete answer, see Error
    std::string Error;
    bool IsTimedOut = false;
    std::string Body;
    std::map<std::string, std::string> Headers; // names in lower case

    bool IsGood() const { return Status / 100 == 2; }
    bool IsRefused() const { return Status / 100 == 4 && Status != 408; } // repeating the request wouldn't help
    std::string Header(const std::string& name) const;                    // empty if it is missing
    std::string Problem() const { return Error.empty() ? "status " + std::to_string(Status) : Error; }
};

using StopSign = std::shared_ptr<std::atomic<bool>>; // set to true to cancel a request

// Sends a request and waits for the answer. For worker threads only, one request at a time.
class HttpClient {
public:
    HttpClient();
    HttpReply Ask(HttpRequest request);
    void GiveUp() { *_stop = true; } // lets the current request and all later ones fail at once. Any thread may call it

private:
    StopSign _stop = std::make_shared<std::atomic<bool>>(false);
};

// Called once a frame. `expected` is 0 if unknown.
using HttpProgress = std::function<void(int64_t received, int64_t expected)>;

// Sends a request from the game's thread. Cancelling the task cancels the download.
Task<HttpReply> AskServer(HttpRequest request, HttpProgress progress = {});

// Turns a text into one part of an address.
std::string PercentEncoded(std::string_view text, std::string_view kept = {});
