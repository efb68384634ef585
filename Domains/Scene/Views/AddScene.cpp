#include "Domains/Scene/SceneDataProvider.h"

void AddScene(Services& services) { services.Add<SceneDataProvider, ISceneDataProvider>(); }
