#pragma once
#include "Domains/Data/Assets/IAddressableAudioClipAssetProvider.h"
#include "Domains/Data/Assets/ISoundAssetsProvider.h"
#include "Domains/Data/Core/ILoggingService.h"
#include "engine/sound/SoundPlayer.h"

// All sounds come with the game, so there is nothing to wait for.
class LocalSounds : public Service, public ISoundAssetsProvider, public IAddressableAudioClipAssetProvider {
public:
    std::string GetBackgroundMusic(SceneType sceneType) const override;
    Task<std::string> LoadAudioClipAsync(std::string assetReference, std::function<void(float)> progress) override;

private:
    Inject<SoundPlayer> _sounds;
    Inject<ILoggingService> _loggingService;
};
