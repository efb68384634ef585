/*
 * Stands in for the sprite provider in tests: a request is stored with an open result, and the
 * test completes it with Answer. Only the asynchronous request for one sprite works, the other
 * methods do nothing or report that nothing is there.
 */
#pragma once
#include "Domains/Data/Assets/IAddressableSpriteAssetProvider.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/draw/Sprite.h"

// Pictures that load or fail when the test says so.
struct SlowSprites : Service, IAddressableSpriteAssetProvider {
    // Answered requests stay in the list, so its size is the number of requests so far.
    std::vector<std::pair<std::string, Result<const Sprite*>>> Asked;
    // A map keeps its elements in place, so pointers that were handed out stay valid when more
    // sprites are added.
    std::map<std::string, Sprite> Drawn;

    void Answer(const std::string& name, bool isThere = true) {
        for (auto& [key, result] : Asked)
            if (key == name) result.Set(isThere ? &(Drawn[name] = {.Name = name}) : nullptr);
        // Gives the waiting tasks a frame in which to go on.
        RunFrames(1);
    }
    Task<const Sprite*> LoadAddressableAtlasSpriteAsync(SpriteReference reference) override {
        return Asked.emplace_back(reference.RuntimeKey, Result<const Sprite*>()).second.Task();
    }
    void LoadAddressableAtlasSpriteByName(const std::string&, const std::string&, SpriteCallback) override {}
    void LoadAddressableAtlasSpriteByMap(const std::optional<SpriteMapping>&, SpriteCallback) override {}
    void LoadAddressableAtlasSpriteByRef(const SpriteReference&, SpriteCallback) override {}
    void ReleaseAtlas(const std::string&) override {}
    bool IsSpriteLoaded(const std::string&) const override { return false; }
    Task<bool> PreloadAtlasAsync(std::string, Progress) override { co_return false; }
    const Sprite* GetSpriteOnDevice(const SpriteReference&) const override { return nullptr; }
    const Sprite* GetLoadedSprite(const SpriteReference&) const override { return nullptr; }
};
