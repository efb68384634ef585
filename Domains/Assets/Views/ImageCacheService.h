#pragma once
#include "Domains/Assets/ImageFiles.h"
#include "Domains/Data/Assets/IImageCacheService.h"

// Pictures from bundles. A downloaded picture replaces the installed one, whose name has no ending: "po/1/po_frame"
// instead of "po/1/po_frame.png".
class ImageCacheService : public Service, public IImageCacheService {
public:
    bool TryGetCachedImage(const std::string& imagePath) const override;
    Task<CachedImage> GetOrFetchImageAsync(std::string imagePath) override;

private:
    Task<CachedImage> Load(std::string imagePath, std::filesystem::path file);

    std::map<std::string, std::weak_ptr<const Sprite>> _shown; // pictures that are in use
    Inject<ImageFiles> _files;
};
