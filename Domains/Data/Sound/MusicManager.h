#pragma once
#include "Domains/Data/Assets/ISoundAssetsProvider.h"
#include "Domains/Data/Sound/SoundChannel.h"
#include "Domains/Data/Support/ISettingsDataProvider.h"

// The background music, one track at a time. If it is switched off, it plays on silently.
class MusicManager : public SoundChannel {
public:
    MusicManager() : SoundChannel(SoundGroup::Music, Stored, 0.75f) {}
    static bool Active() { return IsOn(Stored); }
    static void ToggleSound(bool active);          // for the switch in the settings
    static void PlayClip(const std::string& clip); // nothing changes if it already plays
    static void PlayClip(SceneType sceneType);     // nothing changes if that scene has no music
    static std::string Track();                    // popups with their own music play this again when they close
    static Ref<MusicManager> Instance() { return _instance; }

    void Start() override;
    void Restart() override { _sounds->StopMusic(); }

private:
    static constexpr Names Stored{SettingsKeys::MusicKey, "MusicVolume"};
    static inline Ref<MusicManager> _instance;
    Inject<ISoundAssetsProvider> _soundAssetProvider;
};
