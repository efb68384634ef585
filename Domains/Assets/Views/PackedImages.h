#pragma once
#include "Domains/Data/Assets/IImageCacheService.h"

// The pictures of the bundles as they came with the game: "po/1/po_frame.png" is the picture "po/1/po_frame".
class PackedImages : public Service, public IImageCacheService {
public:
    bool TryGetCachedImage(const std::string& imagePath) const override;
    Task<CachedImage> GetOrFetchImageAsync(std::string imagePath) override;
};
