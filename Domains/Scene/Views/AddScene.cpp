#include "Domains/Scene/Views/SceneLoaderService.h"

void AddScene(Services& services) { services.Add<SceneLoaderService, ISceneLoaderService, ISceneDataProvider>(); }
