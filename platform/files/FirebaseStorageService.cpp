#include "platform/files/FirebaseStorageService.h"
#include "platform/network/NetworkResourceCoordinator.h"

std::optional<HttpRequest> FirebaseStorageService::Ask(const std::string& path, const std::string& what) const {
    HttpRequest request{.Url = _address + "/v0/b/" + PercentEncoded(_bucket) + "/o/" +
                               PercentEncoded("images/" + path) + "?alt=" + what};
    if (!_token) return request;
    auto token = _token();
    if (token.empty()) return std::nullopt;
    request.Headers.push_back("Authorization: Bearer " + token);
    return request;
}

Task<FirebaseStorageService::Bytes>
FirebaseStorageService::FetchAssetWithProgressTracking(std::string path, HttpDownloadManager::Tracking progress) {
    auto request = Ask(path, "media");
    HttpReply reply;
    if (request) {
        request->Seconds = 60;
        reply = co_await _downloads.DownloadWithSizeTracking(*request, progress);
    } else if (progress) progress({1});
    if (!reply.IsGood()) co_return std::nullopt;
    co_return std::move(reply.Body);
}

Task<std::optional<FirebaseMetadataResponse>> FirebaseStorageService::GetAssetMetadata(std::string path) {
    auto request = Ask(path, "json");
    if (!request) co_return std::nullopt;
    request->IsSmall = true;
    auto reply = co_await _downloads.DownloadWithRetry(*request);
    FirebaseMetadataResponse file;
    try {
        if (!reply.IsGood()) co_return std::nullopt;
        FromJson(reply.Body, file);
    } catch (const std::exception&) { co_return std::nullopt; }
    co_return file;
}

// Downloads run side by side. Returns those that succeeded, by their paths.
template <class T, class Progress>
static Task<std::map<std::string, T>> Gather(std::vector<std::string> paths,
                                             std::vector<Task<std::optional<T>>> running, Progress progress) {
    auto batch = NetworkResourceCoordinator::Shared().BeginBatchOperation();
    std::map<std::string, T> all;
    for (size_t i = 0; i < paths.size(); i++) {
        if (auto one = co_await running[i]) all[paths[i]] = std::move(*one);
        if (progress) progress(float(i + 1) / float(paths.size()));
    }
    if (progress) progress(1);
    co_return all;
}

Task<std::map<std::string, std::string>> FirebaseStorageService::BulkFetchAssets(std::vector<std::string> paths,
                                                                                 Progress progress) {
    std::vector<Task<Bytes>> running;
    for (auto& path : paths) running.push_back(FetchAssetByURL(path));
    return Gather(std::move(paths), std::move(running), std::move(progress));
}

Task<std::map<std::string, FirebaseMetadataResponse>>
FirebaseStorageService::BulkFetchAssetMetaData(std::vector<std::string> paths, Progress progress) {
    std::vector<Task<std::optional<FirebaseMetadataResponse>>> running;
    for (auto& path : paths) running.push_back(GetAssetMetadata(path));
    return Gather(std::move(paths), std::move(running), std::move(progress));
}
