#pragma once
#include "Domains/Data/Assets/ISoundAssetsProvider.h"
#include "Domains/Data/Sound/SoundChannel.h"
#include "Domains/Data/Support/ISettingsDataProvider.h"

// The music behind the game: one track at a time. Switched off it runs on unheard.
class MusicManager : public SoundChannel {
public:
    MusicManager() : SoundChannel(SoundGroup::Music, Stored, 0.75f) {}
    static bool Active() { return IsOn(Stored); }
    static void ToggleSound(bool active);          // the player's switch
    static void PlayClip(const std::string& clip); // goes on when it plays already
    static void PlayClip(SceneType sceneType);     // nothing changes when that scene has no music
    static std::string Track();                    // what plays now; a popup with its own music gives it back
    static Ref<MusicManager> Instance() { return _instance; }

    void Start() override;
    void Restart() override { _sounds->StopMusic(); }

private:
    static constexpr Names Stored{SettingsKeys::MusicKey, "MusicVolume"};
    static inline Ref<MusicManager> _instance;
    Inject<ISoundAssetsProvider> _soundAssetProvider;
};
