#include "Domains/Data/Sound/SoundChannel.h"
#include "engine/core/Preferences.h"

void SoundChannel::Start() {
    _applicationLifeCycleService->RegisterHandler(this);
    auto follow = [this] { ToggleAudioSource(IsOn(_names)); };
    follow();
    Listen(Preferences::Secret().Reopened, follow);
}

bool SoundChannel::IsOn(const Names& names) { return Preferences::Secret().Bool(names.Switch, true); }
float SoundChannel::Volume() const { return Preferences::Secret().Float(_names.Volume, 1); }

void SoundChannel::SwitchOn(bool active) {
    Preferences::Secret().Set(_names.Switch, active);
    Preferences::Secret().Save();
    ToggleAudioSource(active);
}

void SoundChannel::SetVolume(float part) {
    Preferences::Secret().Set(_names.Volume, part);
    Apply();
}

void SoundChannel::ToggleAudioSource(bool active) {
    _active = active;
    Apply();
}

// At a tenth of the slider, the sound is 30 decibels quieter. So it changes evenly for the ear.
void SoundChannel::Apply() {
    float loudness = std::pow(std::clamp(Volume(), 0.f, 1.f), 1.5f);
    _sounds->SetGain(_group, _active ? _maxSound * loudness : 0);
}
