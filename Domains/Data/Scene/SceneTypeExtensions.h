/*
 * Converts between scene types and template names through the enum's display names, so BoardScene
 * becomes GameScene.
 */
#pragma once
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// A scene's template has the display name of its type.
struct SceneTypeExtensions {
    static std::string GetSceneName(SceneType scene) { return EnumUtils<SceneType>::GetDisplayName(scene); }
    static std::optional<SceneType> TryParseSceneName(std::string_view name) {
        return EnumUtils<SceneType>::GetEnumTypeForDisplayName(name);
    }
    // Unlike TryParseSceneName, this hides a failed match: the result is then Unknown.
    static SceneType GetSceneType(std::string_view name) {
        return TryParseSceneName(name).value_or(SceneType::Unknown);
    }
};
