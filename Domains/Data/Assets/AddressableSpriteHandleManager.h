#pragma once
#include "Domains/Data/Assets/SharedLoads.h"
#include "Domains/Data/Assets/SpriteReference.h"

// Loads the pictures of one view by their keys, before they are shown. The engine owns the pixels, so releasing a
// picture here doesn't affect other views.
class AddressableSpriteHandleManager : public Owner {
public:
    explicit AddressableSpriteHandleManager(std::string logTag); // logTag: the name of the class that owns this object

    // Returns null if there is no such picture, or if it is released before it has loaded.
    Task<const engine::Sprite*> LoadSpriteAsync(const std::string& key) { return _loads.LoadAsync(key); }
    void LoadSprite(const std::string& key, SpriteCallback callback) { _loads.Load(key, std::move(callback)); }
    Task<> PreloadSprites(std::vector<std::string> keys);

    const engine::Sprite* GetLoadedSprite(const std::string& key) const { return _loads.Loaded(key); }
    bool IsLoading(const std::string& key) const { return _loads.IsLoading(key); }
    bool IsLoaded(const std::string& key) const { return GetLoadedSprite(key); }
    size_t LoadedSpriteCount() const { return _loads.Count(); }

    void ReleaseSprite(const std::string& key) { _loads.Release(key); }
    void ReleaseAtlas(const std::string& atlasName) {
        _loads.ReleaseIf([&](auto& key) { return key.starts_with(atlasName + "["); });
    }
    void ReleaseAllSprites() { _loads.ReleaseAll(); }

private:
    Task<const engine::Sprite*> Load(std::string key);

    std::string _logTag;
    SharedLoads<const engine::Sprite*> _loads;
};
