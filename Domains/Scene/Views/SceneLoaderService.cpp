#include "Domains/Scene/Views/SceneLoaderService.h"
#include "Domains/Data/Scene/SceneEvent.h"
#include "Domains/Data/Scene/SceneTypeExtensions.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

static constexpr const char* LogTag = "SceneLoaderService";

void SceneLoaderService::Start() {
    _applicationLifeCycleService->RegisterHandler(this);
    SceneObserver::AddListener<SceneEvent::LoadScene>(this, &SceneLoaderService::LoadScene);
    Listen(Scenes::Leaving, &SceneLoaderService::OnSceneLeft);
    Listen(Scenes::Entered, [this] { SceneObserver::FireEvent<SceneEvent::SceneLoaded>(CurrentScene()); });
}

SceneType SceneLoaderService::CurrentScene() const { return SceneTypeExtensions::GetSceneType(Scenes::Current()); }

bool SceneLoaderService::LoadScene(SceneType scene) {
    auto name = SceneTypeExtensions::GetSceneName(scene);
    if (Scenes::Next().empty() ? Scenes::Current() == name : Scenes::Next() == name) {
        LogWarning("sceneType: " + name + " is already loaded", LogTag);
        return false;
    }
    Scenes::Enter(name);
    return true;
}

Task<bool> SceneLoaderService::LoadSceneAsync(SceneType scene, Progress progress) {
    if (_loadingScene == scene || IsSceneLoaded(scene)) {
        LogWarning("sceneType: " + SceneTypeExtensions::GetSceneName(scene) + " is either Loading or already Loaded",
                   LogTag);
        co_return false;
    }
    _loadingScene = scene;
    co_await Scenes::Prepare(SceneTypeExtensions::GetSceneName(scene), std::move(progress));
    _loadingScene.reset();
    co_return LoadScene(scene);
}

Task<bool> SceneLoaderService::LoadSceneAsyncByName(std::string name, Progress progress) {
    if (auto scene = SceneTypeExtensions::TryParseSceneName(name))
        co_return co_await LoadSceneAsync(*scene, std::move(progress));
    LogError("sceneName: " + name + " is not a valid SceneType", LogTag);
    co_return false;
}

// The old scene still exists here, but its popups are already closed. The game saves once the new scene is open.
void SceneLoaderService::OnSceneLeft() {
    _saveManager->SaveProgress(SavePriority::High, "OnSceneTransition", true);
    _tweenManager->ClearAllTweens();
}

void SceneLoaderService::Restart() { Scenes::Enter(SceneTypeExtensions::GetSceneName(SceneType::SplashScreen)); }
