#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "engine/sound/SoundPlayer.h"

// How loud the music or the effects are: the player's switch, the player's slider, and a silence for a while, as during
// an ad. The first two belong to the device and outlast the run.
class SoundChannel : public Service, public IApplicationRestartHandler {
public:
    void Start() override;
    void ToggleAudioSource(bool active); // what sounds goes on, unheard
    void SetVolume(float part);          // 0 to 1; stored with the next save
    float Volume() const;

protected:
    struct Names { // in the preferences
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
