#pragma once
#include "Domains/Data/Assets/IAddressableAudioClipAssetProvider.h"
#include "engine/scene/Fields.h"
#include "engine/sound/SoundPlayer.h"

// A sound effect set in a template. Other components play it.
class PlaySound : public Component {
public:
    void PlayClip();
    DESIGN(Component, _soundClip, &PlaySound::PlayClip)

protected:
    std::string _soundClip;
};

// A sound effect that has to be loaded first. Until then it is silent.
class AddressableSoundPlayer : public PlaySound {
public:
    Task<bool> TryPreloadSound(); // false if there is no such sound
    Task<std::string> LoadSoundClipAsync(std::function<void(float)> progress = {});
    void Created() override;
    DESIGN(PlaySound, _soundAssetReference, _autoPreload)

private:
    std::string _soundAssetReference;
    bool _autoPreload = false;
    Inject<IAddressableAudioClipAssetProvider> _clips;
};

// Loads the sounds of all AddressableSoundPlayers on this object and below, for views that need them before they open.
class AddressableSoundsLoadingTracker : public Component {
public:
    Event<> OnAllSoundsLoaded;
    Task<> PreloadAllSounds(); // goes on if one of them fails
    bool IsLoading() const { return _isLoading; }
    float LoadingProgress() const { return _totalSounds < 1 ? 1 : float(_loadedSounds) / float(_totalSounds); }
    void Start() override;
    DESIGN(Component, _loadOnStart)

private:
    Task<> Preload(Ref<AddressableSoundPlayer> player);
    bool _loadOnStart = false, _isLoading = false;
    int _totalSounds = 0, _loadedSounds = 0;
};

// A sound that repeats until it is stopped, like a turning wheel.
class PlaySoundLoop : public Component {
public:
    void StartLoop();
    void StopLoop(float fadeSeconds = 0);
    void Disabled() override { StopLoop(); }
    DESIGN(Component, _clip, &PlaySoundLoop::StartLoop)

private:
    std::string _clip;
    bool _playing = false;
    Inject<SoundPlayer> _sounds;
};
