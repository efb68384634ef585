#pragma once
#include "Domains/Data/Assets/IAddressableAudioClipAssetProvider.h"
#include "engine/scene/Fields.h"
#include "engine/sound/SoundPlayer.h"

// An effect that a designer names on an object, for others to play.
class PlaySound : public Component {
public:
    void PlayClip();
    DESIGN(Component, _soundClip, &PlaySound::PlayClip)

protected:
    std::string _soundClip;
};

// One whose sound is fetched first. Before that it plays nothing.
class AddressableSoundPlayer : public PlaySound {
public:
    Task<bool> TryPreloadSound(); // false: there is no such sound
    Task<std::string> LoadSoundClipAsync(std::function<void(float)> progress = {});
    void Created() override;
    DESIGN(PlaySound, _soundAssetReference, _autoPreload)

private:
    std::string _soundAssetReference;
    bool _autoPreload = false;
    Inject<IAddressableAudioClipAssetProvider> _clips;
};

// Fetches the sounds of all AddressableSoundPlayers here and below, for a view that wants them before it opens.
class AddressableSoundsLoadingTracker : public Component {
public:
    Event<> OnAllSoundsLoaded;
    Task<> PreloadAllSounds(); // one that fails doesn't hold up the others
    bool IsLoading() const { return _isLoading; }
    float LoadingProgress() const { return _totalSounds < 1 ? 1 : float(_loadedSounds) / float(_totalSounds); }
    void Start() override;
    DESIGN(Component, _loadOnStart)

private:
    Task<> Preload(Ref<AddressableSoundPlayer> player);
    bool _loadOnStart = false, _isLoading = false;
    int _totalSounds = 0, _loadedSounds = 0;
};

// A sound that goes on until it is stopped: a wheel that turns.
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
