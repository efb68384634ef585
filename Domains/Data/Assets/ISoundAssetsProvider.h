#pragma once
#include "Domains/Data/Scene/ISceneDataProvider.h"

class ISoundAssetsProvider {
public:
    virtual ~ISoundAssetsProvider() = default;
    virtual std::string GetBackgroundMusic(SceneType sceneType) const = 0; // empty: the scene has none
};
