#include "platform/files/FileStore.h"

static constexpr int MostTries = 4;
static constexpr const char* ImagesFolder = "images/";

Task<std::optional<std::string>> FileStore::Ask(std::string path, std::string what, HttpProgress progress) {
    HttpRequest request{.Url = _address + "/v0/b/" + PercentEncoded(_bucket) + "/o/" +
                               PercentEncoded(ImagesFolder + path) + "?alt=" + what,
                        .Seconds = 60};
    if (_token) {
        auto token = _token();
        if (token.empty()) co_return std::nullopt; // nobody is signed in
        request.Headers.push_back("Authorization: Bearer " + token);
    }
    for (int tries = 1;; tries++) {
        auto reply = co_await AskServer(request, progress);
        if (reply.IsGood()) co_return std::move(reply.Body);
        bool mayPass = reply.Status == 0 || reply.Status == 408 || reply.Status >= 500;
        if (!mayPass || tries == MostTries) co_return std::nullopt;
        co_await GameSeconds(float(1 << tries));
    }
}

Task<std::optional<std::string>> FileStore::FetchAsset(std::string path, HttpProgress progress) {
    return Ask(std::move(path), "media", std::move(progress));
}

Task<std::optional<StoredFile>> FileStore::GetAssetMetadata(std::string path) {
    auto text = co_await Ask(std::move(path), "json", {});
    if (!text) co_return std::nullopt;
    StoredFile file;
    try {
        FromJson(*text, file);
    } catch (const std::exception&) { co_return std::nullopt; }
    co_return file;
}

Task<std::map<std::string, std::string>> FileStore::BulkFetchAssets(std::vector<std::string> paths, Progress progress) {
    std::vector<Task<std::optional<std::string>>> running;
    for (auto& path : paths) running.push_back(FetchAsset(path));
    std::map<std::string, std::string> files;
    for (size_t i = 0; i < paths.size(); i++) {
        if (auto bytes = co_await running[i]) files[paths[i]] = std::move(*bytes);
        if (progress) progress(float(i + 1) / float(paths.size()));
    }
    if (progress) progress(1);
    co_return files;
}
