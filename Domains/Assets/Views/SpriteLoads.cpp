#include "Domains/Assets/Views/SpriteLoads.h"
#include "engine/scene/FromText.h"

static constexpr float LongestWait = 10; // seconds for downloads

std::string AssetReferenceUtils::TryGetSpriteName(const SpriteReference& reference) {
    auto& key = reference.RuntimeKey;
    size_t open = key.rfind('['), close = key.rfind(']');
    return open < close && close != key.npos ? key.substr(open + 1, close - open - 1) : std::string();
}

const Sprite* FindSprite(const SpriteReference& reference) {
    auto name = AssetReferenceUtils::TryGetSpriteName(reference);
    if (name.empty()) return FindPicture(reference.RuntimeKey);
    return FindSprite(reference.RuntimeKey.substr(0, reference.RuntimeKey.rfind('[')), name);
}

const Sprite* FindSprite(std::string_view atlasName, std::string_view spriteName) {
    auto* sprite = FindPicture(spriteName);
    return sprite && PagesOf(atlasName).contains(sprite->Page) ? sprite : nullptr;
}

bool FromText(std::string_view text, SpriteReference& value) {
    value.RuntimeKey = text;
    return text.empty() || FindSprite(value);
}

Task<bool> LoadPages(std::set<PageId> pages, std::function<void(float part)> progress) {
    auto isReady = [](PageId id) {
        ReadAhead(id);
        Page& page = PageAt(id);
        if (page.Reading) page.ReadAhead(page.AheadLevel, true); // read this page before others
        return IsPageReady(id);
    };
    auto areReady = [&] {
        auto ready = std::ranges::count_if(pages, isReady);
        if (progress && !pages.empty()) progress(float(ready) / float(pages.size()));
        return ready == std::ssize(pages);
    };
    co_await Until(areReady, RealSeconds(LongestWait));
    co_return std::ranges::all_of(pages, [](PageId page) { return PageAt(page).IsThere(); });
}
