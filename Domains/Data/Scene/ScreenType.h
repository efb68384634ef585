/*
 * Translates the current scene into the screen that statistics name.
 */
#pragma once
#include "Domains/Data/Scene/ISceneDataProvider.h"

// Where the player is, with the names used in statistics.
ENUM(ScreenType, Unknown AS("unknown"), Splash AS("splash"), Lobby AS("lobby"), Board AS("board"), Sketchbook AS("sb"),
     Store AS("store"))

struct ScreenUtils {
    // Never returns Sketchbook or Store, as no SceneType stands for them. SceneType::Unknown takes
    // the default branch.
    static ScreenType ToScreenType(SceneType scene) {
        switch (scene) {
        case SceneType::SplashScreen: return ScreenType::Splash;
        case SceneType::LobbyScene: return ScreenType::Lobby;
        case SceneType::BoardScene: return ScreenType::Board;
        default: return ScreenType::Unknown;
        }
    }
};
