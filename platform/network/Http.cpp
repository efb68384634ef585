#include "platform/network/Http.h"

#include <curl/curl.h>

static constexpr long SecondsToConnect = 5, MostRedirects = 5;

static size_t Append(char* bytes, size_t, size_t count, void* text) {
    static_cast<std::string*>(text)->append(bytes, count);
    return count;
}
static int IsGivenUp(void* flag, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return *static_cast<std::atomic<bool>*>(flag);
}

HttpReply HttpClient::Ask(const HttpRequest& request) {
    if (!_connection) _connection = {curl_easy_init(), curl_easy_cleanup};
    auto* curl = _connection.get();
    curl_easy_reset(curl); // the connection itself stays open
    HttpReply reply;
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(nullptr, curl_slist_free_all);
    for (auto& header : request.Headers) headers.reset(curl_slist_append(headers.release(), header.c_str()));
    curl_easy_setopt(curl, CURLOPT_URL, request.Url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.Method.c_str());
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
    curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, ""); // whatever it can unpack
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, MostRedirects);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, SecondsToConnect);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, long(request.Seconds));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Append);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &reply.Body);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, IsGivenUp);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &_givenUp);
    if (request.Body) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.Body->data());
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.Body->size()));
    }
    auto result = curl_easy_perform(curl);
    if (result == CURLE_OK) curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &reply.Status);
    else reply.Error = curl_easy_strerror(result);
    return reply;
}
