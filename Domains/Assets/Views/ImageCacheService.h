#pragma once
#include "Domains/Assets/ImageFiles.h"
#include "Domains/Data/Assets/IImageCacheService.h"

// Pictures of bundles. What a server brought comes before what came with the game: there "po/1/po_frame.png" is the
// picture "po/1/po_frame".
class ImageCacheService : public Service, public IImageCacheService {
public:
    bool TryGetCachedImage(const std::string& imagePath) const override;
    Task<CachedImage> GetOrFetchImageAsync(std::string imagePath) override;

private:
    Task<CachedImage> Load(std::string imagePath, std::filesystem::path file);

    std::map<std::string, std::weak_ptr<const Sprite>> _shown; // as long as anybody holds them
    Inject<ImageFiles> _files;
};
