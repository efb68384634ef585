/*
 * Finds sprites by atlas and name, and remembers which atlases were loaded as a whole. A name from
 * a critical or preloaded atlas is looked up directly; another name becomes a reference and goes
 * through _sprites, which loads it. PreloadAtlasAsync and the release methods keep _loadedAtlases
 * up to date.
 */
#include "Domains/Assets/Views/AddressablesSpriteAssetProvider.h"
#include "Domains/Assets/Views/SpriteLoads.h"
#include "Domains/Data/Assets/IAssetsManager.h"
#include "engine/core/Log.h"

static bool IsCriticalAtlas(std::string_view atlasName) {
    static constexpr const char* CriticalAtlases[] = {AssetPath::CommonUi, AssetPath::ItemsSpriteAtlas,
                                                      AssetPath::DepartmentIconsAtlas};
    return std::ranges::any_of(CriticalAtlases, [&](auto* name) { return atlasName.contains(name); });
}

void AddressablesSpriteAssetProvider::LoadAddressableAtlasSpriteByName(const std::string& atlasName,
                                                                       const std::string& spriteName,
                                                                       SpriteCallback callback) {
    // The direct lookup runs the callback before this method returns. Otherwise atlas "icons" and
    // sprite "star" become the key "icons[star]".
    if (IsCriticalAtlas(atlasName) || _loadedAtlases.contains(atlasName)) callback(FindSprite(atlasName, spriteName));
    else LoadAddressableAtlasSpriteByRef({atlasName + "[" + spriteName + "]"}, std::move(callback));
}

void AddressablesSpriteAssetProvider::LoadAddressableAtlasSpriteByMap(const std::optional<SpriteMapping>& spriteMapping,
                                                                      SpriteCallback callback) {
    if (!spriteMapping) return callback(nullptr);
    LoadAddressableAtlasSpriteByName(spriteMapping->AtlasName, spriteMapping->SpriteName, std::move(callback));
}

const Sprite* AddressablesSpriteAssetProvider::GetSpriteOnDevice(const SpriteReference& reference) const {
    auto* sprite = FindSprite(reference);
    // Gives null when the page is absent instead of waiting for it; AddressableUiImage then takes
    // the asynchronous way.
    return sprite && PageAt(sprite->Page).IsThere() ? sprite : nullptr;
}

Task<bool> AddressablesSpriteAssetProvider::PreloadAtlasAsync(std::string atlasName, Progress progressReporter) {
    auto& pages = PagesOf(atlasName);
    // An atlas without pages counts as failed, so that a wrong name is not remembered as loaded.
    bool isHere = !pages.empty() && co_await LoadPages(pages, progressReporter);
    if (isHere) _loadedAtlases.insert(atlasName);
    else LogError("Failed to load atlas '" + atlasName + "'.", "AddressablesSpriteAssetProvider");
    // Also sent after a failure, so that a progress display still reaches its end.
    if (progressReporter) progressReporter(1);
    co_return isHere;
}

void AddressablesSpriteAssetProvider::ReleaseAtlas(const std::string& atlasName) {
    // Critical atlases are looked up without a load, so their sprites have to stay.
    if (IsCriticalAtlas(atlasName)) return;
    _loadedAtlases.erase(atlasName);
    _sprites.ReleaseAtlas(atlasName);
}

void AddressablesSpriteAssetProvider::ReleaseAllAtlases() {
    _loadedAtlases.clear();
    _sprites.ReleaseAllSprites();
}
