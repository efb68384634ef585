/*
 * Loads sprites by key and hands one out only after its page has loaded. Load is the function that
 * _loads is given to fetch a key; PreloadSprites sends a list of keys through LoadSpriteAsync in
 * batches.
 */
#include "Domains/Data/Assets/AddressableSpriteHandleManager.h"
#include "Domains/Assets/Views/SpriteLoads.h"
#include "Domains/Data/Core/BatchedTaskRunner.h"
#include "engine/core/Log.h"

AddressableSpriteHandleManager::AddressableSpriteHandleManager(std::string logTag)
    : _logTag(std::move(logTag)), _loads([this](std::string key) { return Load(std::move(key)); }) {}

Task<const Sprite*> AddressableSpriteHandleManager::Load(std::string key) {
    auto* sprite = FindSprite({key});
    // A page that fails to load is treated like an unknown key: one error and null.
    if (sprite && !co_await LoadPages({sprite->Page})) sprite = nullptr;
    if (!sprite) LogError("Failed to load addressable sprite: " + key, _logTag);
    co_return sprite;
}

Task<> AddressableSpriteHandleManager::PreloadSprites(std::vector<std::string> keys) {
    co_await BatchedTaskRunner::ProcessBatched(*this, std::move(keys),
                                               [this](const std::string& key) { return LoadSpriteAsync(key); });
}
