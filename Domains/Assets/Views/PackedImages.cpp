/*
 * Answers image requests from the installed pictures alone, with ".png" removed from the path. An
 * unknown path gives null without waiting.
 */
#include "Domains/Assets/Views/PackedImages.h"
#include "engine/draw/Pictures.h"

static const Sprite* Find(std::string_view imagePath) {
    static constexpr std::string_view Ending = ".png";
    if (imagePath.ends_with(Ending)) imagePath.remove_suffix(Ending.size());
    return FindPicture(imagePath);
}

bool PackedImages::TryGetCachedImage(const std::string& imagePath) const { return Find(imagePath); }

Task<CachedImage> PackedImages::GetOrFetchImageAsync(std::string imagePath) {
    auto* sprite = Find(imagePath);
    if (!sprite) co_return nullptr;
    // The page is asked for again on each frame until it is ready, while the game goes on.
    while (!IsPageReady(sprite->Page)) {
        ReadAhead(sprite->Page);
        co_await NextFrame();
    }
    co_return CachedImage(CachedImage(), sprite); // the list of pictures keeps it
}
