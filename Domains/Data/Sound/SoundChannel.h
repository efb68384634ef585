#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "engine/sound/SoundPlayer.h"

// The loudness of the music or the effects. It depends on the player's switch and slider, which are saved on the
// device, and on whether something silences the game for a while, like an ad.
class SoundChannel : public Service, public IApplicationRestartHandler {
public:
    void Start() override;
    void ToggleAudioSource(bool active); // false: sounds play on silently
    void SetVolume(float part);          // 0 to 1; stored with the next save
    float Volume() const;

protected:
    struct Names { // keys in the preferences
        const char *Switch, *Volume;
    };
    SoundChannel(SoundGroup group, Names names, float maxSound) : _group(group), _names(names), _maxSound(maxSound) {}
    static bool IsOn(const Names& names);
    void SwitchOn(bool active);
    Inject<SoundPlayer> _sounds;

private:
    void Apply();
    SoundGroup _group;
    Names _names;
    float _maxSound;
    bool _active = true;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
