#pragma once

namespace engine {
struct Sprite;
}

// A picture from a bundle that was made after the game was built. Its path looks like "po/1/po_frame.png". The pixels
// stay in memory as long as anybody holds the pointer.
using CachedImage = std::shared_ptr<const engine::Sprite>;

class IImageCacheService {
public:
    virtual ~IImageCacheService() = default;
    virtual bool TryGetCachedImage(const std::string& imagePath) const = 0; // whether it is on this device
    // Null if the image isn't on this device. Never downloads anything.
    virtual Task<CachedImage> GetOrFetchImageAsync(std::string imagePath) = 0;
};

// A zip of pictures on the content server, and the folder for them on this device.
struct ZipBundlePath {
    std::string Path, Prefix; // "po_bundle_1.zip", "po/1/"
};

class IZipImageBundleService {
public:
    using Progress = std::function<void(float part, const std::string& message)>;

    virtual ~IZipImageBundleService() = default;
    // Downloads new bundles and returns those that failed. The log says why, and the game goes on without them.
    virtual Task<std::vector<std::string>> DownloadAndExtractBundles(std::vector<ZipBundlePath> bundles,
                                                                     Progress progress) = 0;
};
