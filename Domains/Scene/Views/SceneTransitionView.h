#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "engine/scene/Fields.h"

// Fades the whole scene in when it opens, and out before the player leaves for the board or the studio. Touches still
// work meanwhile, and if one opens a popup, the player stays.
class SceneTransitionView : public Component {
public:
    void Created() override;
    void Start() override;
    Running Fall();
    DESIGN(Component, _fadeTime, _opens)

private:
    void OnGameBoardClick();
    void OnLobbyClick();
    Task<> Leave(SceneType scene);
    void Stay();
    void Lift();

    float _fadeTime = 0.25f; // seconds
    bool _opens = true;      // false: the scene doesn't fade in
    bool _leaving = false;
    bool _touched = false; // the player has touched something since the fading began
    Running _moving;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<IPopupManager> _popupManager;
};
