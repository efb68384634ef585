#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/Core/ITweenManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Scene/ISceneLoaderService.h"

class SceneLoaderService : public Service, public ISceneLoaderService, public IApplicationRestartHandler {
public:
    void Start() override;
    SceneType CurrentScene() const override;
    bool LoadScene(SceneType scene) override;
    Task<bool> LoadSceneAsync(SceneType scene, Progress progress) override;
    Task<bool> LoadSceneAsyncByName(std::string name, Progress progress) override;
    void Restart() override;

private:
    void OnSceneLeft();

    std::optional<SceneType> _loadingScene;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
    Inject<IPlayerSaveManager> _saveManager;
    Inject<ITweenManager> _tweenManager;
};
