#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "engine/scene/Fields.h"

// A veil over the whole scene that takes no touches: it lifts when the scene opens, and falls before the player leaves
// for the board or the studio. Touches count all the while: one that opens a popup keeps the player here.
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
    bool _opens = true;      // false: it isn't there at first
    bool _leaving = false;
    bool _touched = false; // since it began to leave
    Running _moving;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<IPopupManager> _popupManager;
};
