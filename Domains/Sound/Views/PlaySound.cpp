#include "Domains/Data/Sound/PlaySound.h"
#include "Domains/Data/Core/BatchedTaskRunner.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/core/Log.h"

void PlaySound::PlayClip() { SfxManager::PlayClip(_soundClip); }

void AddressableSoundPlayer::Created() {
    if (_autoPreload) TryPreloadSound().Forget();
}

Task<bool> AddressableSoundPlayer::TryPreloadSound() {
    if (_soundClip.empty()) _soundClip = co_await LoadSoundClipAsync();
    co_return !_soundClip.empty();
}

Task<std::string> AddressableSoundPlayer::LoadSoundClipAsync(std::function<void(float)> progress) {
    if (!_soundClip.empty()) co_return _soundClip;
    if (_soundAssetReference.empty()) co_return std::string();
    co_return co_await _clips->LoadAudioClipAsync(_soundAssetReference, std::move(progress));
}

void AddressableSoundsLoadingTracker::Start() {
    if (_loadOnStart) PreloadAllSounds().Forget();
}

Task<> AddressableSoundsLoadingTracker::PreloadAllSounds() {
    if (std::exchange(_isLoading, true)) co_return;
    auto players = GetObject().All<AddressableSoundPlayer>();
    _loadedSounds = 0;
    _totalSounds = int(players.size());
    if (_totalSounds)
        co_await BatchedTaskRunner::ProcessBatched(
            *this, std::move(players), [this](Ref<AddressableSoundPlayer> player) { return Preload(player); });
    _isLoading = false;
    OnAllSoundsLoaded();
}

Task<> AddressableSoundsLoadingTracker::Preload(Ref<AddressableSoundPlayer> player) {
    try {
        if (player) co_await player->TryPreloadSound();
    } catch (const std::exception& error) {
        std::string name = player ? player->GetObject().Name : "";
        LogError("Failed to preload sound for " + name + ": " + error.what(), "AddressableSoundsLoadingTracker");
    } catch (const Cancelled&) {} // the object was destroyed meanwhile
    ++_loadedSounds;
}

void PlaySoundLoop::StartLoop() {
    if (!std::exchange(_playing, true)) _sounds->Loop(_clip);
}
void PlaySoundLoop::StopLoop(float fadeSeconds) {
    if (std::exchange(_playing, false)) _sounds->Fade(_clip, fadeSeconds);
}

COMPONENT(PlaySound)
COMPONENT(AddressableSoundPlayer)
COMPONENT(AddressableSoundsLoadingTracker)
COMPONENT(PlaySoundLoop)
