#pragma once
#include "Domains/Data/Scene/ISceneDataProvider.h"

// Which scene the player is in. Whoever changes scenes says so here; saving depends on it.
class SceneDataProvider : public Service, public ISceneDataProvider {
public:
    SceneType CurrentScene() const override { return _currentScene; }
    void SetCurrentScene(SceneType scene) { _currentScene = scene; }

private:
    SceneType _currentScene = SceneType::SplashScreen;
};
