#pragma once
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "engine/scene/Fields.h"

// A veil over the whole scene that takes no touches: it lifts when the scene opens, and falls before the player leaves
// for the board or the studio.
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

    float _fadeTime = 0.25f; // seconds
    bool _opens = true;      // false: it isn't there at first
    bool _leaving = false;
    Inject<ISceneDataProvider> _sceneDataProvider;
};
