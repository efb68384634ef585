#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// The way to another scene: LoadScene asks for it when the old one has faded, SceneLoaded tells that it stands.
ENUM(SceneEvent, LoadScene, SceneLoaded)
template <> struct Carried<SceneEvent::LoadScene> : With<SceneType> {};
template <> struct Carried<SceneEvent::SceneLoaded> : With<SceneType> {};
using SceneObserver = Observer<SceneEvent>;
