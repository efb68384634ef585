#pragma once
#include "Domains/Data/Sound/SoundChannel.h"
#include "Domains/Data/Support/ISettingsDataProvider.h"

// Plays sound effects: SfxManager::PlayClip("coin"). Several can play at the same time.
class SfxManager : public SoundChannel {
public:
    SfxManager() : SoundChannel(SoundGroup::Effects, Stored, 1) {}
    static bool Active() { return IsOn(Stored); }
    static void ToggleSound(bool active); // for the switch in the settings
    static void PlayClip(const std::string& clip, float volume = 1);
    static void StopAllSoundFX();
    static Ref<SfxManager> Instance() { return _instance; }

    void PlaySound(const std::string& clip, float volume = 1);
    void Start() override;
    void Restart() override { _sounds->StopEffects(); }

private:
    static constexpr Names Stored{SettingsKeys::SoundKey, "SFXVolume"};
    static inline Ref<SfxManager> _instance;
};
