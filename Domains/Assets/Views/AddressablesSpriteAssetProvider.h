/*
 * Hands out atlas sprites through a callback, a task or a direct lookup. Requests by reference go
 * straight to _sprites under their runtime key, while requests by atlas name or mapping depend on
 * _loadedAtlases first. IsSpriteLoaded and GetLoadedSprite ask _sprites, but GetSpriteOnDevice
 * looks at the page itself.
 */
#pragma once
#include "Domains/Data/Assets/AddressableSpriteHandleManager.h"
#include "Domains/Data/Assets/IAddressableSpriteAssetProvider.h"

// Atlases that every scene uses are installed with the game and never released. Their pictures are returned at once.
class AddressablesSpriteAssetProvider : public Service, public IAddressableSpriteAssetProvider {
public:
    void LoadAddressableAtlasSpriteByName(const std::string& atlasName, const std::string& spriteName,
                                          SpriteCallback callback) override;
    void LoadAddressableAtlasSpriteByMap(const std::optional<SpriteMapping>& spriteMapping,
                                         SpriteCallback callback) override;
    void LoadAddressableAtlasSpriteByRef(const SpriteReference& reference, SpriteCallback callback) override {
        _sprites.LoadSprite(reference.RuntimeKey, std::move(callback));
    }
    Task<const Sprite*> LoadAddressableAtlasSpriteAsync(SpriteReference reference) override {
        return _sprites.LoadSpriteAsync(reference.RuntimeKey);
    }
    bool IsSpriteLoaded(const std::string& runtimeKey) const override { return _sprites.IsLoaded(runtimeKey); }
    const Sprite* GetSpriteOnDevice(const SpriteReference& reference) const override;
    const Sprite* GetLoadedSprite(const SpriteReference& reference) const override {
        return _sprites.GetLoadedSprite(reference.RuntimeKey);
    }
    Task<bool> PreloadAtlasAsync(std::string atlasName, Progress progressReporter) override;
    void ReleaseAtlas(const std::string& atlasName) override;
    // Not part of the interface; SpriteAssetProvider calls it when the scene changes.
    void ReleaseAllAtlases();

private:
    AddressableSpriteHandleManager _sprites{"AddressablesSpriteAssetProvider"};
    // A name goes in only after all pages of the atlas have loaded, and must go out when the atlas
    // is released, because names in here are looked up without a load.
    std::set<std::string> _loadedAtlases;
};
