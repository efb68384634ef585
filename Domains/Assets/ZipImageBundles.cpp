#include "Domains/Assets/ZipImageBundles.h"
#include "Domains/Assets/DownloadReport.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "platform/files/Zip.h"

static constexpr const char* LogTag = "ZipImageBundles";

std::string ZipImageBundles::AddressOf(const ZipBundlePath& bundle) const {
    auto* bucket = _bucketAssetsProvider->GetBucketSetting(bundle.Prefix.substr(0, bundle.Prefix.find('/')));
    if (!bucket) return _content->AddressOf("bundles/" + bundle.Path);
    return _content->AddressOf("bundles/" + bundle.Path,
                               EnumUtils<EnvironmentType>::GetDisplayName(bucket->EnvironmentType), bucket->BucketId,
                               bucket->BadgeId);
}

Task<> ZipImageBundles::Fetch(ZipBundlePath bundle, std::shared_ptr<Transfer> transfer) {
    auto address = AddressOf(bundle);
    auto facts = co_await _content->Server.DownloadWithRetry({.Url = address, .Method = "HEAD", .IsSmall = true});
    auto generation = facts.Header(facts.Header("upload-hash").empty() ? "etag" : "upload-hash");
    // If the server doesn't answer, any generation will do.
    if (_files->HasBundle(bundle.Path, facts.IsGood() ? generation : "")) co_return;
    if (!facts.IsGood()) throw FileError(facts.Problem());
    auto size = facts.Header(facts.Header("upload-length").empty() ? "content-length" : "upload-length");
    transfer->All += std::atoll(size.c_str());
    auto count = [transfer, counted = std::make_shared<int64_t>(0)](int64_t received, int64_t) {
        transfer->Received += received - std::exchange(*counted, received);
    };
    // PicturesInZip returns only names that stay inside the folder.
    auto sizes = std::make_shared<std::map<std::string, int64_t>>();
    auto extract = [sizes, prefix = bundle.Prefix, folder = ImageFiles::Folder()](const std::string& zip) {
        for (auto& [name, bytes] : PicturesInZip(zip)) {
            WriteFile(folder / (prefix + name), bytes);
            (*sizes)[prefix + name] = int64_t(bytes.size());
        }
    };
    auto reply = co_await _content->Server.DownloadWithRetry({.Url = address, .Seconds = 600}, count, extract);
    if (!reply.IsGood()) throw FileError(reply.Problem());
    _files->Keep(bundle.Path, generation, *sizes);
}

Task<std::vector<std::string>> ZipImageBundles::DownloadAndExtractBundles(std::vector<ZipBundlePath> bundles,
                                                                          Progress progress) {
    auto transfer = std::make_shared<Transfer>();
    std::vector<Task<>> running;
    for (auto& bundle : bundles) {
        _wanted.insert(bundle.Path);
        if (_content->IsAway()) running.push_back(Fetch(bundle, transfer));
    }
    while (std::ranges::any_of(running, [](auto& task) { return !task.Done(); })) {
        float part = std::min(1.f, float(transfer->Received) / float(std::max<int64_t>(transfer->All, 1)));
        ReportDownload(progress, {part, transfer->Received, transfer->All});
        co_await NextFrame();
    }
    std::vector<std::string> missing;
    for (size_t i = 0; i < running.size(); i++) {
        try {
            co_await running[i];
        } catch (const std::exception& failure) {
            missing.push_back(bundles[i].Path);
            _content->Missed.push_back(bundles[i].Path + " (" + failure.what() + ")");
        }
    }
    if (_isStarted) TellWhatIsMissing();
    co_return missing;
}

Task<> ZipImageBundles::Prepare(IStartupStep::Progress) {
    _isStarted = true;
    TellWhatIsMissing();
    _files->ForgetOld(_wanted);
    co_return;
}

void ZipImageBundles::TellWhatIsMissing() {
    std::string all;
    for (auto& missed : std::exchange(_content->Missed, {})) all += (all.empty() ? "" : ", ") + missed;
    if (!all.empty()) LogWarning("Missing for now: " + all, LogTag);
}
