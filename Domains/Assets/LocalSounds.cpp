/*
 * Chooses the music of a scene and confirms clips by asking SoundPlayer whether it has them.
 */
#include "Domains/Assets/LocalSounds.h"

std::string LocalSounds::GetBackgroundMusic(SceneType sceneType) const {
    if (sceneType == SceneType::LobbyScene) return "lobby";
    if (sceneType == SceneType::BoardScene) return "board";
    return {};
}

Task<std::string> LocalSounds::LoadAudioClipAsync(std::string assetReference, std::function<void(float)> progress) {
    bool found = _sounds->Has(assetReference);
    // An empty reference gives an empty name without an error. Progress reaches 1 even if the clip
    // is missing.
    if (!found && !assetReference.empty())
        _loggingService->LogError("AudioClip not found '" + assetReference + "'.", "LocalSounds");
    if (progress) progress(1);
    co_return found ? assetReference : std::string();
}
