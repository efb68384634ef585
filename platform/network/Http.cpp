#include "platform/network/Http.h"
#include "engine/core/Workers.h"

#include <curl/curl.h>

static constexpr long SecondsToConnect = 5, MostRedirects = 5;
static constexpr long LongestSilence = 10, LeastSpeed = 500; // seconds; bytes a second: less counts as silence
static constexpr int AtOnce = 8;

static std::atomic<bool> gameEnds = false;

namespace {
struct Question { // with its answer, as far as it has come
    const HttpRequest& Request;
    HttpReply Reply;
    HttpTransfer& Transfer;
};
} // namespace

static size_t TakeBody(char* bytes, size_t, size_t count, Question* question) {
    auto& body = question->Reply.Body;
    if (int64_t(body.size() + count) > question->Request.MostBytes) return 0;
    body.append(bytes, count);
    return count;
}

static size_t TakeHeader(char* bytes, size_t, size_t count, Question* question) {
    std::string_view line(bytes, count);
    auto& headers = question->Reply.Headers;
    if (line.starts_with("HTTP/")) headers.clear(); // sent elsewhere: the last answer counts
    size_t colon = line.find(':');
    if (colon == line.npos) return count;
    std::string name(line.substr(0, colon));
    for (char& letter : name) letter = char(std::tolower(uint8_t(letter)));
    auto value = line.substr(colon + 1);
    size_t first = value.find_first_not_of(" \t\r\n"), last = value.find_last_not_of(" \t\r\n");
    headers[name] = first == value.npos ? "" : value.substr(first, last - first + 1);
    return count;
}

static int TellProgress(HttpTransfer* transfer, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t) {
    transfer->Expected = expected;
    transfer->Received = received;
    return transfer->GivenUp || gameEnds;
}

static void SetLimits(CURL* curl, const HttpRequest& request) {
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_SSLVERSION, long(CURL_SSLVERSION_TLSv1_2));
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, MostRedirects);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, SecondsToConnect);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, long(request.Seconds));
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, LongestSilence);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, LeastSpeed);
    curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, long(request.NewConnection));
}

static void SetQuestion(CURL* curl, const HttpRequest& request, curl_slist* headers) {
    curl_easy_setopt(curl, CURLOPT_URL, request.Url.c_str());
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, ""); // whatever it can unpack
    if (request.Method == "HEAD") curl_easy_setopt(curl, CURLOPT_NOBODY, 1L);
    else curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.Method.c_str());
    if (!request.Body) return;
    curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.Body->data());
    curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.Body->size()));
}

static void SetAnswer(CURL* curl, Question& question) {
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, TakeBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &question);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, TakeHeader);
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, &question);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, TellProgress);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &question.Transfer);
}

HttpClient::HttpClient() { // the first one is made on the main thread: others would leave some of it behind
    [[maybe_unused]] static const auto ready = curl_global_init(CURL_GLOBAL_DEFAULT);
}

HttpReply HttpClient::Ask(const HttpRequest& request, HttpTransfer& transfer) {
    if (!_connection) _connection = {curl_easy_init(), curl_easy_cleanup};
    auto* curl = _connection.get();
    curl_easy_reset(curl); // the connection itself stays open
    Question question{request, {}, transfer};
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(nullptr, curl_slist_free_all);
    for (auto& header : request.Headers) headers.reset(curl_slist_append(headers.release(), header.c_str()));
    SetLimits(curl, request);
    SetQuestion(curl, request, headers.get());
    SetAnswer(curl, question);
    auto result = transfer.GivenUp || gameEnds ? CURLE_ABORTED_BY_CALLBACK : curl_easy_perform(curl);
    auto& reply = question.Reply;
    if (result == CURLE_OK) curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &reply.Status);
    else reply.Error = curl_easy_strerror(result), reply.Body.clear();
    return std::move(reply);
}

std::string HttpReply::Header(const std::string& name) const {
    auto found = Headers.find(name);
    return found == Headers.end() ? std::string() : found->second;
}

// ---- from the game

namespace {
struct Connections {
    HttpClient First;
    Workers Threads{AtOnce};
    ~Connections() { gameEnds = true; } // and nobody waits for a server any more
};
struct Call : HttpTransfer {
    HttpRequest Request;
    HttpReply Reply; // the worker's until Done
    std::atomic<bool> Done = false;
};
struct StopsWithTask {
    std::shared_ptr<Call> Started;
    ~StopsWithTask() { Started->GivenUp = true; }
};
} // namespace

Task<HttpReply> AskServer(HttpRequest request, HttpProgress progress) {
    static Connections connections;
    auto call = std::make_shared<Call>();
    call->Request = std::move(request);
    StopsWithTask stops{call};
    connections.Threads.Add([call] {
        thread_local HttpClient client;
        call->Reply = client.Ask(call->Request, *call);
        call->Done = true;
    });
    while (!call->Done) {
        if (progress) progress(call->Received, call->Expected);
        co_await NextFrame();
    }
    co_return std::move(call->Reply);
}

std::string PercentEncoded(std::string_view text, std::string_view kept) {
    std::string encoded;
    for (char letter : text) {
        bool plain =
            std::isalnum(uint8_t(letter)) || std::string_view("-._~").contains(letter) || kept.contains(letter);
        encoded += plain ? std::string(1, letter) : Format("%%%02X", unsigned(uint8_t(letter)));
    }
    return encoded;
}
