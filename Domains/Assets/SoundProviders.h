#pragma once
#include "Domains/Data/Assets/IAddressableAudioClipAssetProvider.h"
#include "Domains/Data/Assets/ISoundAssetsProvider.h"
#include "engine/sound/SoundPlayer.h"

// All sounds are installed with the game, so there is nothing to load or release. A clip is just the name of a sound.
class MusicAssetsProvider : public Service, public ISoundAssetsProvider {
public:
    void Start() override;
    std::string GetBackgroundMusic(SceneType sceneType) const override;

private:
    std::map<SceneType, std::string> _backgroundMusic;
    Inject<SoundPlayer> _sounds;
};

class AddressableAudioClipAssetProvider : public Service, public IAddressableAudioClipAssetProvider {
public:
    Task<std::string> LoadAudioClipAsync(std::string assetReference, std::function<void(float)> progress) override;

private:
    Inject<SoundPlayer> _sounds;
};
