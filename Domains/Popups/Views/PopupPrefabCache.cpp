#include "Domains/Popups/Views/PopupPrefabCache.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

static constexpr const char* LogTag = "PopupPrefabCache";

void PopupPrefabCache::Initialize(const std::vector<PopupType>& preloadTypes) {
    _preloadSet.insert(preloadTypes.begin(), preloadTypes.end());
}

Task<> PopupPrefabCache::PreloadPopups() {
    for (auto type : std::set(_preloadSet)) co_await PreloadPopup(type);
}

Task<> PopupPrefabCache::PreloadPopup(PopupType popupType) {
    std::string name(EnumTableOf<PopupType>().ByValue(int(popupType))->Name);
    auto popup = _popupsAssetsProvider->GetPopup(popupType);
    if (!popup || popup->Template.empty())
        co_return LogWarning("Cannot preload popup " + name + ": Invalid config", LogTag);
    try {
        co_await Scenes::Prepare(popup->Template);
    } catch (const std::exception& fault) {
        LogError("Failed to preload popup prefab for " + name + ": " + fault.what(), LogTag);
    }
}
