/*
 * Returns pictures by path, first one that is in use, then a downloaded file, then the installed
 * picture. Load decodes a file on a worker and gives the picture a page of its own, which lasts
 * until the last CachedImage is released.
 */
#include "Domains/Assets/Views/ImageCacheService.h"
#include "Domains/Assets/Views/SpriteLoads.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/draw/PictureFile.h"

static constexpr const char* LogTag = "ImageCacheService";

static const Sprite* Installed(std::string_view imagePath) {
    // For a path without a dot, rfind gives npos and substr keeps the whole path.
    return FindPicture(imagePath.substr(0, imagePath.rfind('.')));
}

bool ImageCacheService::TryGetCachedImage(const std::string& imagePath) const {
    return _files->Find(imagePath) || Installed(imagePath);
}

static std::optional<Pixels> Read(std::filesystem::path file) { return ReadPicture(MappedFile(file).Bytes()); }

Task<CachedImage> ImageCacheService::Load(std::string imagePath, std::filesystem::path file) {
    auto pixels = co_await OnWorker(Read, file);
    if (auto shown = _shown[imagePath].lock()) co_return shown; // another call has loaded it meanwhile
    if (!pixels) {
        LogWarning(imagePath + " is no picture", LogTag);
        _files->Forget(imagePath); // so that its bundle is downloaded again
        co_return nullptr;
    }
    Sprite sprite{.Name = imagePath, .W = float(pixels->W), .H = float(pixels->H)};
    sprite.Page = AddPage(std::move(file), std::move(*pixels));
    // The page is dropped first, because its number is read from the sprite that is deleted next.
    CachedImage image(new Sprite(sprite), [](const Sprite* last) {
        DropPage(last->Page);
        delete last;
    });
    // Held weakly, so the map does not keep the picture alive. An expired entry gives null and is
    // overwritten by the next load.
    _shown[imagePath] = image;
    co_return image;
}

Task<CachedImage> ImageCacheService::GetOrFetchImageAsync(std::string imagePath) {
    if (auto shown = _shown[imagePath].lock()) co_return shown;
    // A file that cannot be decoded gives null, and the installed picture is tried next.
    if (auto file = _files->Find(imagePath))
        if (auto image = co_await Load(imagePath, *file)) co_return image;
    auto* sprite = Installed(imagePath);
    if (!sprite) {
        LogWarning("Image " + imagePath + " not found in cache.", LogTag);
        co_return nullptr;
    }
    co_await LoadPages({sprite->Page});
    co_return CachedImage(CachedImage(), sprite); // not counted, because the list of pictures owns it
}
