#pragma once
#include <atomic>

struct HttpRequest {
    std::string Url;
    std::string Method = "GET";
    std::vector<std::string> Headers; // "Name: value"
    std::optional<std::string> Body;
    int Seconds = 20; // for all of it
};

struct HttpReply {
    long Status = 0; // 0: no whole answer came, Error tells why
    std::string Error;
    std::string Body;
};

// Asks over HTTP and waits for the answer, so it belongs on a worker thread, and on one at a time. Its connection stays
// open for the next question.
class HttpClient {
public:
    HttpReply Ask(const HttpRequest& request);
    void GiveUp() { _givenUp = true; } // from any thread: the running question fails at once, and so do all later ones

private:
    std::shared_ptr<void> _connection;
    std::atomic<bool> _givenUp = false;
};
