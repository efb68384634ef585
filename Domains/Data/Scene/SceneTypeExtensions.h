#pragma once
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// A scene's template has the name of its type, except for the board's.
struct SceneTypeExtensions {
    static constexpr std::string_view BoardName = "GameScene";
    static std::string GetSceneName(SceneType scene) {
        return scene == SceneType::BoardScene ? std::string(BoardName) : EnumUtils<SceneType>::GetDisplayName(scene);
    }
    static std::optional<SceneType> TryParseSceneName(std::string_view name) {
        if (SameName(name, BoardName)) return SceneType::BoardScene;
        return EnumUtils<SceneType>::GetEnumTypeForDisplayName(name);
    }
    static SceneType GetSceneType(std::string_view name) {
        return TryParseSceneName(name).value_or(SceneType::Unknown);
    }
};
