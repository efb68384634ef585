#pragma once
#include "Domains/Data/Scene/ISceneDataProvider.h"

// The only place that switches scenes. One stands at a time; views that want to leave ask with UiGoToBoard or
// UiGoToLobby, so that the old scene fades first.
class ISceneLoaderService : public ISceneDataProvider {
public:
    using Progress = std::function<void(float)>; // 0 to 1
    virtual bool LoadScene(SceneType scene) = 0; // at the end of the frame; false: it stands already, or comes anyway
    // Reads everything the scene needs before, a little each frame, so that nothing stands still.
    virtual Task<bool> LoadSceneAsync(SceneType scene, Progress progress = {}) = 0;
    virtual Task<bool> LoadSceneAsyncByName(std::string name, Progress progress = {}) = 0;
};
