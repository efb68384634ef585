/*
 * Answers requests for music and clips with the names of sounds that SoundPlayer has. Music is
 * checked once in Start and kept by scene, so a missing track is logged there and later gives an
 * empty name. Clips are checked at each load.
 */
#include "Domains/Assets/SoundProviders.h"
#include "engine/core/Log.h"

void MusicAssetsProvider::Start() {
    for (auto& [scene, track] : {std::pair(SceneType::LobbyScene, "lobby"), std::pair(SceneType::BoardScene, "board")})
        if (_sounds->Has(track)) _backgroundMusic[scene] = track;
        else LogError(std::string("There is no music ") + track, "MusicAssetsProvider");
}

std::string MusicAssetsProvider::GetBackgroundMusic(SceneType sceneType) const {
    auto found = _backgroundMusic.find(sceneType);
    return found == _backgroundMusic.end() ? std::string() : found->second;
}

Task<std::string> AddressableAudioClipAssetProvider::LoadAudioClipAsync(std::string assetReference,
                                                                        std::function<void(float)> progress) {
    co_await NextFrame(); // loads never end in the same frame
    bool found = _sounds->Has(assetReference);
    // An empty reference gives an empty name without an error in the log.
    if (!found && !assetReference.empty())
        LogError("AudioClip not found '" + assetReference + "'.", "AddressableAudioClipAssetProvider");
    if (progress) progress(1);
    co_return found ? assetReference : std::string();
}
