#pragma once
#include "Domains/Data/Assets/SpriteReference.h"

// Loads pictures before they are shown. An atlas is a label of content/labels.txt and may have many pages. A picture
// only waits for its own page.
//
// Callbacks are called exactly once: immediately if the picture is loaded, otherwise in a later frame. They get null if
// there is no such picture or it was released meanwhile. A callback may outlive the caller, so capture views as a Ref.
class IAddressableSpriteAssetProvider {
public:
    using Progress = std::function<void(float part)>; // from 0 to 1, even if something fails

    virtual ~IAddressableSpriteAssetProvider() = default;
    virtual void LoadAddressableAtlasSpriteByName(const std::string& atlasName, const std::string& spriteName,
                                                  SpriteCallback callback) = 0;
    virtual void LoadAddressableAtlasSpriteByMap(const std::optional<SpriteMapping>& spriteMapping,
                                                 SpriteCallback callback) = 0;
    virtual void LoadAddressableAtlasSpriteByRef(const SpriteReference& reference, SpriteCallback callback) = 0;
    virtual Task<const engine::Sprite*> LoadAddressableAtlasSpriteAsync(SpriteReference reference) = 0;
    virtual void ReleaseAtlas(const std::string& atlasName) = 0; // pictures that are on the screen stay there
    virtual bool IsSpriteLoaded(const std::string& runtimeKey) const = 0;
    // Returns false if pages are missing.
    virtual Task<bool> PreloadAtlasAsync(std::string atlasName, Progress progressReporter) = 0;
    // Returns a picture that can be shown in this frame, or null if it isn't on this device.
    virtual const engine::Sprite* GetSpriteOnDevice(const SpriteReference& reference) const = 0;
    virtual const engine::Sprite* GetLoadedSprite(const SpriteReference& reference) const = 0; // null: it isn't loaded
};
