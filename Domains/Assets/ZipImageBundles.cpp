#include "Domains/Assets/ZipImageBundles.h"
#include "Domains/Data/Assets/DownloadProgressInfo.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "engine/core/Files.h"
#include "platform/files/Zip.h"

static constexpr const char* LogTag = "ZipImageBundles";
static constexpr int MaxRetryAttempts = 3;
static constexpr double Patience = 8; // seconds; a server that is slower than that isn't asked again

std::string ZipImageBundles::AddressOf(const ZipBundlePath& bundle) const {
    auto* bucket = _bucketAssetsProvider->GetBucketSetting(bundle.Prefix.substr(0, bundle.Prefix.find('/')));
    if (!bucket) return _content->AddressOf("bundles/" + bundle.Path);
    return _content->AddressOf("bundles/" + bundle.Path,
                               EnumUtils<EnvironmentType>::GetDisplayName(bucket->EnvironmentType), bucket->BucketId,
                               bucket->BadgeId);
}

Task<HttpReply> ZipImageBundles::Ask(HttpRequest request, HttpProgress progress) {
    for (int attempt = 1;; attempt++) {
        double begun = Clocks::Now(Clock::Real);
        auto reply = co_await AskServer(request, progress);
        bool again = reply.Status / 100 != 2 && reply.Status / 100 != 4 && attempt < MaxRetryAttempts;
        if (!again || Clocks::Now(Clock::Real) - begun > Patience) co_return reply;
        co_await RealSeconds(float(attempt));
    }
}

// On a worker: a picture is written whole or not at all, below the folder and nowhere else.
static std::map<std::string, int64_t> Extract(std::string zip, std::string prefix, std::filesystem::path folder) {
    std::map<std::string, int64_t> sizes;
    for (auto& [name, bytes] : PicturesInZip(zip)) {
        WriteFile(folder / (prefix + name), bytes);
        sizes[prefix + name] = int64_t(bytes.size());
    }
    return sizes;
}

Task<> ZipImageBundles::Fetch(ZipBundlePath bundle, std::shared_ptr<Transfer> transfer) {
    auto address = AddressOf(bundle);
    auto facts = co_await Ask({.Url = address, .Method = "HEAD"}, {});
    auto generation = facts.Header(facts.Header("upload-hash").empty() ? "etag" : "upload-hash");
    if (_files->HasBundle(bundle.Path, facts.IsGood() ? generation : "")) co_return; // without an answer, what is here
    if (!facts.IsGood()) throw FileError(facts.Problem());
    auto size = facts.Header(facts.Header("upload-length").empty() ? "content-length" : "upload-length");
    transfer->All += std::atoll(size.c_str());
    int64_t counted = 0;
    auto count = [&](int64_t received, int64_t) { transfer->Received += received - std::exchange(counted, received); };
    auto reply = co_await Ask({.Url = address, .Seconds = 60}, count);
    if (!reply.IsGood()) throw FileError(reply.Problem());
    auto sizes = co_await OnWorker(Extract, std::move(reply.Body), bundle.Prefix, ImageFiles::Folder());
    _files->Keep(bundle.Path, generation, sizes);
}

Task<> ZipImageBundles::DownloadAndExtractBundles(std::vector<ZipBundlePath> bundles, Progress progress) {
    auto transfer = std::make_shared<Transfer>();
    std::vector<Task<>> running;
    if (_content->IsAway())
        for (auto& bundle : bundles) running.push_back(Fetch(bundle, transfer));
    while (std::ranges::any_of(running, [](auto& task) { return !task.Done(); })) {
        DownloadProgressInfo info{0, transfer->Received, transfer->All};
        if (transfer->All) info.Progress = std::min(1.f, float(transfer->Received) / float(transfer->All));
        if (progress) progress(info.Progress, "DOWNLOADING ASSETS " + info.GetFormattedSize());
        co_await NextFrame();
    }
    std::string missing;
    for (size_t i = 0; i < running.size(); i++) {
        try {
            co_await running[i];
        } catch (const std::exception& failure) { missing += " " + bundles[i].Path + " (" + failure.what() + ")"; }
    }
    if (!missing.empty()) _logService->LogWarning("Pictures are missing:" + missing, LogTag);
}
