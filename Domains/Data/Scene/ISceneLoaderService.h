#pragma once
#include "Domains/Data/Scene/ISceneDataProvider.h"

// The only place that switches scenes. Views that want to leave fire UiGoToBoard or UiGoToLobby instead, so that the
// old scene fades out first.
class ISceneLoaderService : public ISceneDataProvider {
public:
    using Progress = std::function<void(float)>; // 0 to 1
    virtual bool LoadScene(SceneType scene) = 0; // at the end of the frame. False if the scene is open or about to open
    // First loads everything that the scene needs, a little in each frame, so that the game doesn't stop.
    virtual Task<bool> LoadSceneAsync(SceneType scene, Progress progress = {}) = 0;
    virtual Task<bool> LoadSceneAsyncByName(std::string name, Progress progress = {}) = 0;
};
