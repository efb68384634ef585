/*
 * Offers two ways to wait for a request that the shared client runs on its own thread: Ask blocks
 * a worker, AskServer looks again each frame. Both move the reply out of the transfer once Done is
 * set.
 */
#include "platform/network/ManagedHttpClient.h"

// Creates the shared client here, so that a later Ask on a worker isn't the first call to Shared.
HttpClient::HttpClient() { ManagedHttpClient::Shared(); }

HttpReply HttpClient::Ask(HttpRequest request) {
    auto transfer = ManagedHttpClient::Shared().Begin(std::move(request), _stop);
    transfer->Done.wait(false);
    return std::move(transfer->Reply);
}

namespace {
struct StopsWithTask {
    // The flag is shared because the network thread may still read it after the task is gone.
    StopSign Stop = std::make_shared<std::atomic<bool>>(false);
    ~StopsWithTask() { *Stop = true; }
};
} // namespace

Task<HttpReply> AskServer(HttpRequest request, HttpProgress progress) {
    StopsWithTask stops;
    auto transfer = ManagedHttpClient::Shared().Begin(std::move(request), stops.Stop);
    while (!transfer->Done) {
        if (progress) progress(transfer->Received, transfer->Expected);
        co_await NextFrame();
    }
    co_return std::move(transfer->Reply);
}

std::string HttpReply::Header(const std::string& name) const {
    auto found = Headers.find(name);
    return found == Headers.end() ? std::string() : found->second;
}

std::string PercentEncoded(std::string_view text, std::string_view kept) {
    std::string encoded;
    for (char letter : text) {
        bool plain =
            std::isalnum(uint8_t(letter)) || std::string_view("-._~").contains(letter) || kept.contains(letter);
        // Works byte by byte, so a letter of two bytes becomes two codes. A percent sign is
        // encoded too: encoding "%20" again gives "%2520".
        encoded += plain ? std::string(1, letter) : Format("%%%02X", unsigned(uint8_t(letter)));
    }
    return encoded;
}
