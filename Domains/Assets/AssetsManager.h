#pragma once
#include "Domains/Assets/AddressablesCatalogService.h"
#include "Domains/Data/Assets/AssetBuckets.h"
#include "Domains/Data/Assets/IAssetsManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/remote/IRemoteConfiguration.h"

// During the splash screen, downloads the pictures that the player will need in the next hours. Features that open
// later request their own.
class AssetsManager : public Service, public IAssetsManager, public IBucketAssetsProvider, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::AddressablesDownload; }
    Task<> Prepare(IStartupStep::Progress progress) override;

    bool IsAssetDownloaded(const std::string& label) const override { return !_content->MissingBytes({label}); }
    Task<bool> DownloadAssetsAsync(std::vector<std::string> labels, IAssetsManager::Progress progress) override;
    void ClearAddressablesCache() override { _content->Clean(); }
    const AssetBucketSetting* GetBucketSetting(const std::string& bucketName) const override;

private:
    Task<bool> ExecuteDownloadStrategiesAsync(IStartupStep::Progress progress); // false if pictures are still missing

    AssetsBucketsConfiguration _bucketsConfiguration;
    Inject<ContentStore> _content;
    Inject<AddressablesCatalogService> _addressablesCatalogService;
    Inject<IRemoteConfiguration> _remoteConfiguration;
};
