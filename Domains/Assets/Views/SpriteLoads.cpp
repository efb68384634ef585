#include "Domains/Assets/Views/SpriteLoads.h"
#include "engine/scene/FromText.h"

static constexpr double LongestWait = 10; // seconds, for what comes from elsewhere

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

Task<bool> BringPages(std::set<PageId> pages, std::function<void(float part)> progress) {
    double begun = Clocks::Now(Clock::Real);
    auto isReady = [](PageId page) { return ReadAhead(page), IsPageReady(page); };
    for (size_t ready = 0; ready < pages.size() && Clocks::Now(Clock::Real) - begun < LongestWait;) {
        co_await NextFrame();
        ready = size_t(std::ranges::count_if(pages, isReady));
        if (progress) progress(float(ready) / float(pages.size()));
    }
    co_return std::ranges::all_of(pages, [](PageId page) { return PageAt(page).IsThere(); });
}
