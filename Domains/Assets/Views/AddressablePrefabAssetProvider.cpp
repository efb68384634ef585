/*
 * Prepares templates by name and makes objects from them. Read and Make both turn an exception
 * into a logged error and an empty result, so callers have to check for an empty name or an empty
 * Ref.
 */
#include "Domains/Data/Assets/AddressablePrefabAssetProvider.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

Task<std::string> AddressablePrefabAssetProvider::Read(std::string assetReference) {
    try {
        co_await Scenes::Prepare(assetReference);
        co_return assetReference;
    } catch (const std::exception& error) {
        LogError("Failed to load prefab '" + assetReference + "': " + error.what(), LogTag);
    }
    co_return std::string();
}

Ref<Object> AddressablePrefabAssetProvider::Make(const std::string& assetReference) {
    try {
        return Instantiate(assetReference);
    } catch (const std::exception& error) {
        LogError("Failed to instantiate prefab '" + assetReference + "': " + error.what(), LogTag);
    }
    return {};
}
