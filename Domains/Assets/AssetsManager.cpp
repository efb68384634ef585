/*
 * Downloads pictures at startup and on request. Prepare first tells the content store which
 * release to use, then has the catalog checked, and only then runs the download strategies,
 * because the list of pictures decides what is missing. It reports pictures or a list that didn't
 * arrive by throwing, whereas DownloadAssetsAsync, which serves later requests, returns false.
 */
#include "Domains/Assets/AssetsManager.h"
#include "Domains/Assets/DownloadReport.h"
#include "Domains/Assets/Strategies/AssetsDownloadStrategies.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"
#include <stdexcept>

Task<> AssetsManager::Prepare(IStartupStep::Progress progress) {
    if (!_content->IsAway()) co_return;
    _bucketsConfiguration =
        ConfigurationParsingUtils::GetConfigurationObject<AssetsBucketsConfiguration>(*_remoteConfiguration);
    // Has to be set before the catalog is checked. Without a "content" bucket, the release stays
    // as it was.
    if (auto* bucket = GetBucketSetting("content"))
        _content->Release = {EnumUtils<EnvironmentType>::GetDisplayName(bucket->EnvironmentType), bucket->BucketId,
                             bucket->BadgeId};
    co_await _addressablesCatalogService->InitializeAsync();
    bool isComplete = co_await ExecuteDownloadStrategiesAsync(std::move(progress));
    if (!isComplete) throw std::runtime_error("some pictures haven't arrived");
    // A complete download isn't enough: without the server's list, it is only complete according
    // to the list on this device.
    if (!_addressablesCatalogService->HasUpdatedCatalog())
        throw std::runtime_error("the server's list of pictures hasn't arrived");
}

// Runs one strategy after another, so that the pictures that are needed first arrive first. Each strategy gets an equal
// part of the progress bar.
Task<bool> AssetsManager::ExecuteDownloadStrategiesAsync(IStartupStep::Progress progress) {
    auto due = Services::All<IAssetsDownloadStrategy>();
    std::erase_if(due, [](auto* strategy) { return !strategy->ShouldDownloadNow(); });
    std::vector<std::string> labels;
    bool isComplete = true;
    for (auto* strategy : due) std::ranges::copy(strategy->Labels(), std::back_inserter(labels));
    // Measured before the first download and for all labels together, so the total stays the same
    // while the strategies run.
    DownloadProgressInfo info{.TotalBytes = _content->MissingBytes(labels)};
    for (size_t i = 0; i < due.size(); i++) {
        int64_t before = info.DownloadedBytes;
        auto show = [&](int64_t received, int64_t all) {
            // With 4 strategies, the second one (i = 1) at half of its bytes gives (1 + 0.5) / 4 =
            // 0.375. If a strategy has nothing to download, all is 0 and its part counts as full,
            // which also avoids a division by zero.
            info.Progress = (float(i) + (all ? float(received) / float(all) : 1)) / float(due.size());
            // received covers only the current strategy, so the bytes of the earlier ones are
            // added.
            info.DownloadedBytes = before + received;
            ReportDownload(progress, info);
        };
        // A failure doesn't end the loop, so the later strategies still get their pictures, but
        // the result remains false.
        isComplete &= co_await _content->Download(due[i]->Labels(), show);
    }
    if (isComplete) _content->Clean();
    else {
        // Measured again, so the message contains only what is still missing after all attempts.
        auto size = DownloadProgressInfo::FormatSize(_content->MissingBytes(labels));
        _content->Missed.push_back(size + " of pictures (" + _content->Problem() + ")");
    }
    co_return isComplete;
}

Task<bool> AssetsManager::DownloadAssetsAsync(std::vector<std::string> labels, IAssetsManager::Progress progress) {
    bool came = co_await _content->Download(std::move(labels), [&](int64_t received, int64_t all) {
        if (progress && all) progress(float(received) / float(all));
    });
    // Reports the end even if pictures are missing or there was nothing to download. Only the
    // returned value tells whether they came.
    if (progress) progress(1);
    co_return came;
}

const AssetBucketSetting* AssetsManager::GetBucketSetting(const std::string& bucketName) const {
    // The result points into _bucketsConfiguration, so it must not be kept beyond the next
    // Prepare, which replaces the configuration. Before the first one, the search runs over the
    // default configuration.
    for (auto& bucket : _bucketsConfiguration.AssetBuckets)
        if (SameName(bucket.BucketName, bucketName)) return &bucket;
    LogError("Bucket setting not found for: " + bucketName, "AssetsManager");
    return nullptr;
}
