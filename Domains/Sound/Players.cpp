#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"

void MusicManager::Start() {
    _instance = this;
    SoundChannel::Start();
}
void MusicManager::ToggleSound(bool active) {
    if (_instance) _instance->SwitchOn(active);
}
void MusicManager::PlayClip(const std::string& clip) {
    if (_instance && !clip.empty()) _instance->_sounds->PlayMusic(clip);
}
void MusicManager::PlayClip(SceneType sceneType) {
    if (_instance) PlayClip(_instance->_soundAssetProvider->GetBackgroundMusic(sceneType));
}

std::string MusicManager::Track() { return _instance ? _instance->_sounds->Track() : ""; }

void SfxManager::Start() {
    _instance = this;
    SoundChannel::Start();
}
void SfxManager::ToggleSound(bool active) {
    if (_instance) _instance->SwitchOn(active);
}
void SfxManager::PlayClip(const std::string& clip, float volume) {
    if (_instance) _instance->PlaySound(clip, volume);
}
void SfxManager::PlaySound(const std::string& clip, float volume) {
    if (!clip.empty()) _sounds->Play(clip, volume);
}
void SfxManager::StopAllSoundFX() {
    if (_instance) _instance->Restart();
}
