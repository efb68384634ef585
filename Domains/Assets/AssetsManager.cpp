#include "Domains/Assets/AssetsManager.h"
#include "Domains/Data/Assets/DownloadProgressInfo.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"

static constexpr const char* LogTag = "AssetsManager";

// In the order in which a player needs them.
std::vector<std::string> AssetsManager::DueLabels() const {
    std::vector<std::string> labels{AssetPath::Common, AssetPath::Items, AssetPath::Popups,
                                    AssetPath::SketchbookAlbum(_sketchBookDataProvider->CurrentSketchBookID()),
                                    AssetPath::SketchbookUI};
    auto release = _ftueDataProvider->GetEpisodeReleaseForFeature(FeatureType::DailyChallenge);
    if (release && _tasksDataProvider->CurrentEpisodeId() >= *release - 1) labels.push_back(AssetPath::DailyChallenge);
    labels.insert(labels.end(), {AssetPath::Calendar, AssetPath::Story, AssetPath::SpinWheel});
    return labels;
}

Task<> AssetsManager::Prepare(IStartupStep::Progress progress) {
    if (!_content->IsAway()) co_return;
    _bucketsConfiguration =
        ConfigurationParsingUtils::GetConfigurationObject<AssetsBucketsConfiguration>(*_remoteConfiguration);
    if (auto* bucket = GetBucketSetting("content"))
        _content->Release = {EnumUtils<EnvironmentType>::GetDisplayName(bucket->EnvironmentType), bucket->BucketId,
                             bucket->BadgeId};
    co_await _addressablesCatalogService->InitializeAsync();
    auto labels = DueLabels();
    auto show = [progress](int64_t received, int64_t all) {
        DownloadProgressInfo info{all ? float(received) / float(all) : 1, received, all};
        progress(info.Progress, "DOWNLOADING ASSETS " + info.GetFormattedSize());
    };
    if (co_await _content->Download(labels, show)) co_return;
    auto size = DownloadProgressInfo::FormatSize(_content->MissingBytes(labels));
    _loggingService->LogWarning(size + " of pictures are missing: " + _content->Problem(), LogTag);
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
