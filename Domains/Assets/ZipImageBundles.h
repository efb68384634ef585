#pragma once
#include "Domains/Assets/ImageFiles.h"
#include "Domains/Data/Assets/AssetBuckets.h"
#include "Domains/Data/Assets/IImageCacheService.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/content/ContentStore.h"

// Downloads pictures that were drawn after the game was built. Each bundle is downloaded once, and again if the server
// has a new one with the same name.
class ZipImageBundles : public Service, public IZipImageBundleService, public IStartupStep {
public:
    Task<std::vector<std::string>> DownloadAndExtractBundles(std::vector<ZipBundlePath> bundles,
                                                             Progress progress) override;
    // By then, all features have requested their bundles.
    StartupPhase Phase() const override { return StartupPhase::CommonUI; }
    Task<> Prepare(IStartupStep::Progress progress) override;

private:
    struct Transfer {
        int64_t Received = 0, All = 0;
    };
    Task<> Fetch(ZipBundlePath bundle, std::shared_ptr<Transfer> transfer);
    std::string AddressOf(const ZipBundlePath& bundle) const;
    void TellWhatIsMissing();

    std::set<std::string> _wanted; // bundles that were requested in this run
    bool _isStarted = false;

    Inject<ContentStore> _content;
    Inject<ImageFiles> _files;
    Inject<IBucketAssetsProvider> _bucketAssetsProvider;
};
