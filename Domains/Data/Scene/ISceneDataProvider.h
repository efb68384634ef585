#pragma once

ENUM(SceneType, Unknown = 0, SplashScreen = 1, LobbyScene = 2, BoardScene = 3)

class ISceneDataProvider {
public:
    virtual ~ISceneDataProvider() = default;
    virtual SceneType CurrentScene() const = 0;
};
