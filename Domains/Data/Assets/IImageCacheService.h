#pragma once

namespace engine {
struct Sprite;
}

// Pictures that come in bundles after the game was built, each under a path like "po/1/po_frame.png". Its pixels stay
// in memory as long as somebody holds it.
using CachedImage = std::shared_ptr<const engine::Sprite>;

class IImageCacheService {
public:
    virtual ~IImageCacheService() = default;
    virtual bool TryGetCachedImage(const std::string& imagePath) const = 0;    // it is on this device
    virtual Task<CachedImage> GetOrFetchImageAsync(std::string imagePath) = 0; // none: it is not; nothing is downloaded
};

// A zip of pictures at the content server, and the beginning of their paths once they are here.
struct ZipBundlePath {
    std::string Path, Prefix; // "po_bundle_1.zip", "po/1/"
};

class IZipImageBundleService {
public:
    using Progress = std::function<void(float part, const std::string& message)>;

    virtual ~IZipImageBundleService() = default;
    // Brings what is new. Gives the bundles that did not come; the log says why, and the game goes on with what it has.
    virtual Task<std::vector<std::string>> DownloadAndExtractBundles(std::vector<ZipBundlePath> bundles,
                                                                     Progress progress) = 0;
};
