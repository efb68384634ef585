/*
 * Names the scenes and tells which is current; by default, only that one counts as loaded.
 */
#pragma once

ENUM(SceneType, Unknown, SplashScreen, LobbyScene, BoardScene AS("GameScene"))

class ISceneDataProvider {
public:
    virtual ~ISceneDataProvider() = default;
    virtual SceneType CurrentScene() const = 0;
    virtual bool IsSceneLoaded(SceneType scene) const { return CurrentScene() == scene; }
};
