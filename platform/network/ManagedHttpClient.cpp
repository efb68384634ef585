/*
 * Runs all requests on one thread with curl's multi interface. Begin queues a transfer under the
 * mutex and starts or wakes the loop in Run, which takes in new requests, moves data, and ends
 * those that are complete or stopped. Callbacks fill the reply on that thread, and Finish
 * publishes it by setting Done. The loop ends when nothing is left, and the next Begin starts it
 * again.
 */
#include "platform/network/ManagedHttpClient.h"
#include <curl/curl.h>

static constexpr long SecondsToConnect = 5, MostRedirects = 5, MostConnections = 20; // MostConnections: to one server
static constexpr long LongestSilence = 10, LeastSpeed = 500; // seconds; bytes a second, slower counts as silence

static std::string userAgent = "TesselGame/Desktop-unknown";

void ManagedHttpClient::SetVersion(std::string_view version) {
    std::string plain;
    // Drops characters that don't belong in a header: "1.2 (beta)" becomes "1.2beta".
    for (char letter : version)
        if (std::isalnum(uint8_t(letter)) || std::string_view("-._").contains(letter)) plain += letter;
    userAgent = "TesselGame/Desktop-" + (plain.empty() ? "unknown" : plain);
}

// ---- one request

struct ManagedHttpClient::Running {
    // Curl holds plain pointers to the transfer and the header list, so both must live here until
    // the handle has left _connections.
    std::shared_ptr<HttpTransfer> Transfer;
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> Curl{curl_easy_init(), curl_easy_cleanup};
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> Headers{nullptr, curl_slist_free_all};
    HttpConnectionMetrics::Clock::time_point Begun = HttpConnectionMetrics::Clock::now();
};

static size_t TakeBody(char* bytes, size_t, size_t count, HttpTransfer* transfer) {
    auto& body = transfer->Reply.Body;
    // Taking fewer bytes than offered makes curl fail the request. With a limit of 1000, a body of
    // 900 can take 100 more bytes but not 101.
    if (int64_t(body.size() + count) > transfer->Request.MostBytes) return 0;
    body.append(bytes, count);
    return count;
}

static size_t TakeHeader(char* bytes, size_t, size_t count, HttpTransfer* transfer) {
    std::string_view line(bytes, count);
    auto& headers = transfer->Reply.Headers;
    if (line.starts_with("HTTP/")) headers.clear(); // after a redirect, only the last answer counts
    size_t colon = line.find(':');
    // The blank line after the headers ends up here. It must count as taken too, or curl would
    // stop the transfer.
    if (colon == line.npos) return count;
    std::string name(line.substr(0, colon));
    for (char& letter : name) letter = char(std::tolower(uint8_t(letter)));
    auto value = line.substr(colon + 1);
    size_t first = value.find_first_not_of(" \t\r\n"), last = value.find_last_not_of(" \t\r\n");
    // If a name comes twice, the later value replaces the earlier one.
    headers[name] = first == value.npos ? "" : value.substr(first, last - first + 1);
    return count;
}

static void SetLimits(CURL* curl, const HttpRequest& request) {
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    // Redirects need their own limit, so that a server can't send the client to a file on this
    // device.
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_SSLVERSION, long(CURL_SSLVERSION_TLSv1_2));
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, MostRedirects);
    // Keeps curl from using signals for its timeouts, which doesn't go together with several
    // threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, SecondsToConnect);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, long(request.Seconds));
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, LongestSilence);
    // A transfer that stays below this speed for LongestSilence seconds ends as a timeout, even if
    // a few bytes still arrive.
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, LeastSpeed);
    curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, long(request.NewConnection));
}

static void SetQuestion(CURL* curl, const HttpRequest& request, curl_slist* headers) {
    curl_easy_setopt(curl, CURLOPT_URL, request.Url.c_str());
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(curl, CURLOPT_USERAGENT, userAgent.c_str());
    curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, ""); // all encodings that curl can unpack
    // With only the method's name replaced, curl would wait for a body that a HEAD answer never
    // has.
    if (request.Method == "HEAD") curl_easy_setopt(curl, CURLOPT_NOBODY, 1L);
    else curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.Method.c_str());
    if (!request.Body) return;
    // Curl doesn't copy these bytes, so the request in the transfer must stay unchanged until the
    // end. The method set above still applies, for example PATCH.
    curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.Body->data());
    // With an explicit size, the body may contain zero bytes.
    curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.Body->size()));
}

static void SetAnswer(CURL* curl, HttpTransfer* transfer) {
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, TakeBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, transfer);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, TakeHeader);
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, transfer);
}

// ---- all requests

ManagedHttpClient& ManagedHttpClient::Shared() {
    static ManagedHttpClient client;
    return client;
}

ManagedHttpClient::ManagedHttpClient() {
    [[maybe_unused]] static const auto ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    _connections = {curl_multi_init(), curl_multi_cleanup};
    curl_multi_setopt(_connections.get(), CURLMOPT_MAX_HOST_CONNECTIONS, MostConnections);
}

ManagedHttpClient::~ManagedHttpClient() { // cancels all requests
    // The loop sees this in Watch and finishes every running request as cancelled. As the last
    // member, _thread is destroyed first, while the state that it uses still exists.
    _ends = true;
    curl_multi_wakeup(_connections.get());
}

std::shared_ptr<HttpTransfer> ManagedHttpClient::Begin(HttpRequest request, StopSign stop) {
    auto transfer = std::make_shared<HttpTransfer>(std::move(request), std::move(stop));
    std::lock_guard mine(_mutex);
    _waiting.push_back(transfer);
    // The flag changes under the same lock as the queue. Either the running loop still finds this
    // request, or a new loop starts for it.
    if (std::exchange(_isRunning, true)) curl_multi_wakeup(_connections.get());
    else _thread.Add([this] { Run(); });
    return transfer;
}

HttpConnectionMetrics ManagedHttpClient::Metrics() {
    std::lock_guard mine(_mutex);
    return _metrics;
}

void ManagedHttpClient::Run() {
    auto* connections = _connections.get();
    while (TakeWaiting()) {
        int count = 0;
        curl_multi_perform(connections, &count);
        // Finish may run here for several requests, as one call to curl can complete more than
        // one.
        while (auto* message = curl_multi_info_read(connections, &count))
            if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
        Watch();
        // New requests interrupt this wait, but a stop sign doesn't. It is noticed after at most
        // about 50 ms.
        if (!_running.empty()) curl_multi_poll(connections, nullptr, 0, 50, nullptr);
    }
}

bool ManagedHttpClient::TakeWaiting() {
    std::unique_lock mine(_mutex);
    auto taken = std::exchange(_waiting, {});
    // Must be decided before the lock is released, or Begin could count on a loop that is about to
    // end.
    _isRunning = !taken.empty() || !_running.empty();
    mine.unlock();
    for (auto& transfer : taken) {
        // The clock for the statistics starts here, so time spent in the queue isn't included.
        auto question = std::make_unique<Running>(transfer);
        auto* curl = question->Curl.get();
        // Appending returns the head of the list. The old pointer is released first, so that reset
        // doesn't free the list that is being extended.
        for (auto& header : transfer->Request.Headers)
            question->Headers.reset(curl_slist_append(question->Headers.release(), header.c_str()));
        SetLimits(curl, transfer->Request);
        SetQuestion(curl, transfer->Request, question->Headers.get());
        SetAnswer(curl, transfer.get());
        _running[curl] = std::move(question);
        curl_multi_add_handle(_connections.get(), curl);
    }
    return !_running.empty();
}

void ManagedHttpClient::Watch() {
    // Finish removes entries from _running, so the requests to stop are collected first and ended
    // after the loop.
    std::vector<void*> stopped;
    for (auto& [curl, question] : _running) {
        curl_off_t received = 0, expected = 0;
        curl_easy_getinfo(curl, CURLINFO_SIZE_DOWNLOAD_T, &received);
        curl_easy_getinfo(curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &expected);
        // Curl reports -1 for an unknown length, which becomes 0 here.
        question->Transfer->Expected = std::max<curl_off_t>(expected, 0);
        question->Transfer->Received = received;
        if (_ends || *question->Transfer->Stop) stopped.push_back(curl);
    }
    for (auto* curl : stopped) Finish(curl, CURLE_ABORTED_BY_CALLBACK);
}

void ManagedHttpClient::Finish(void* curl, int result) {
    // Taken out of the map but kept until the end of this method, because the handle and the reply
    // are still needed.
    auto question = std::move(_running.extract(curl).mapped());
    auto& reply = question->Transfer->Reply;
    long status = 0; // known even if the rest of the answer is missing
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    // A page that breaks off after "200 OK" gets status 0 and an error, but still counts as an
    // answer below.
    if (result == CURLE_OK) reply.Status = status;
    else reply.Error = curl_easy_strerror(CURLcode(result)), reply.Body.clear();
    reply.IsTimedOut = result == CURLE_OPERATION_TIMEDOUT;
    // The handle must leave _connections before the destructor of question cleans it up.
    curl_multi_remove_handle(_connections.get(), curl);
    {
        // Counted before Done is set, so whoever has the reply also finds it in the statistics.
        std::lock_guard mine(_mutex);
        if (status) ++_metrics.Answers;
        else if (result != CURLE_ABORTED_BY_CALLBACK) ++_metrics.Silences;
        _metrics.UpdateMetrics(reply.IsGood(), int64_t(reply.Body.size()), question->Begun);
    }
    // Comes last: from here on, the waiting thread may move the reply away.
    question->Transfer->Done = true;
    question->Transfer->Done.notify_all();
}
