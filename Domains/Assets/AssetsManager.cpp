#include "Domains/Assets/AssetsManager.h"
#include "Domains/Assets/DownloadReport.h"
#include "Domains/Assets/Strategies/AssetsDownloadStrategies.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"

Task<> AssetsManager::Prepare(IStartupStep::Progress progress) {
    if (!_content->IsAway()) co_return;
    _bucketsConfiguration =
        ConfigurationParsingUtils::GetConfigurationObject<AssetsBucketsConfiguration>(*_remoteConfiguration);
    if (auto* bucket = GetBucketSetting("content"))
        _content->Release = {EnumUtils<EnvironmentType>::GetDisplayName(bucket->EnvironmentType), bucket->BucketId,
                             bucket->BadgeId};
    co_await _addressablesCatalogService->InitializeAsync();
    co_await ExecuteDownloadStrategiesAsync(std::move(progress));
}

// Runs one strategy after another, so that the pictures that are needed first arrive first. Each strategy gets an equal
// part of the progress bar.
Task<> AssetsManager::ExecuteDownloadStrategiesAsync(IStartupStep::Progress progress) {
    auto due = Services::All<IAssetsDownloadStrategy>();
    std::erase_if(due, [](auto* strategy) { return !strategy->ShouldDownloadNow(); });
    std::vector<std::string> labels;
    bool isComplete = true;
    for (auto* strategy : due) std::ranges::copy(strategy->Labels(), std::back_inserter(labels));
    DownloadProgressInfo info{.TotalBytes = _content->MissingBytes(labels)};
    for (size_t i = 0; i < due.size(); i++) {
        int64_t before = info.DownloadedBytes;
        auto show = [&](int64_t received, int64_t all) {
            info.Progress = (float(i) + (all ? float(received) / float(all) : 1)) / float(due.size());
            info.DownloadedBytes = before + received;
            ReportDownload(progress, info);
        };
        isComplete &= co_await _content->Download(due[i]->Labels(), show);
    }
    if (isComplete) co_return _content->Clean();
    auto size = DownloadProgressInfo::FormatSize(_content->MissingBytes(labels));
    _content->Missed.push_back(size + " of pictures (" + _content->Problem() + ")");
}

Task<bool> AssetsManager::DownloadAssetsAsync(std::vector<std::string> labels, IAssetsManager::Progress progress) {
    bool came = co_await _content->Download(std::move(labels), [&](int64_t received, int64_t all) {
        if (progress && all) progress(float(received) / float(all));
    });
    if (progress) progress(1);
    co_return came;
}

const AssetBucketSetting* AssetsManager::GetBucketSetting(const std::string& bucketName) const {
    for (auto& bucket : _bucketsConfiguration.AssetBuckets)
        if (SameName(bucket.BucketName, bucketName)) return &bucket;
    return nullptr;
}
