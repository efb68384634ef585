#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// LoadScene asks for a scene when the old one has faded out. SceneLoaded fires once the new scene is open.
ENUM(SceneEvent, LoadScene, SceneLoaded)
template <> struct Carried<SceneEvent::LoadScene> : With<SceneType> {};
template <> struct Carried<SceneEvent::SceneLoaded> : With<SceneType> {};
using SceneObserver = Observer<SceneEvent>;
