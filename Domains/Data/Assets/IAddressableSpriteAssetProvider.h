#pragma once
#include "Domains/Data/Assets/SpriteReference.h"

// Pictures that are read before they are shown. An atlas is a label of content/labels.txt and may have many pages; a
// picture waits for its own only.
//
// Callbacks are called exactly once: at once for what is loaded, else in a later frame, and with none when there is no
// such picture or it was released meanwhile. They may outlive who asked, so views go in as a Ref.
class IAddressableSpriteAssetProvider {
public:
    using Progress = std::function<void(float part)>; // from 0 to 1, and 1 at the end in any case

    virtual ~IAddressableSpriteAssetProvider() = default;
    virtual void LoadAddressableAtlasSpriteByName(const std::string& atlasName, const std::string& spriteName,
                                                  SpriteCallback callback) = 0;
    virtual void LoadAddressableAtlasSpriteByMap(const std::optional<SpriteMapping>& spriteMapping,
                                                 SpriteCallback callback) = 0;
    virtual void LoadAddressableAtlasSpriteByRef(const SpriteReference& reference, SpriteCallback callback) = 0;
    virtual Task<const engine::Sprite*> LoadAddressableAtlasSpriteAsync(SpriteReference reference) = 0;
    virtual void ReleaseAtlas(const std::string& atlasName) = 0; // what is still shown stays
    virtual bool IsSpriteLoaded(const std::string& runtimeKey) const = 0;
    virtual Task<bool> PreloadAtlasAsync(std::string atlasName, Progress progressReporter) = 0; // false: it isn't here
    // What this device has can be shown in the same frame; none for all else.
    virtual const engine::Sprite* GetSpriteOnDevice(const SpriteReference& reference) const = 0;
    virtual const engine::Sprite* GetLoadedSprite(const SpriteReference& reference) const = 0; // or none
};
