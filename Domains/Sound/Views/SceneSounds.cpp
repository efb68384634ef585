// Small components that designers add to buttons, switches and scenes.
#include "Domains/Data/Sound/IClickSound.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/PlaySound.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Toggle.h"

namespace {

class PointerClickSound : public Component, public IClickSound {
    void Created() override {
        Listen(_button->Clicked, [this] { SfxManager::PlayClip(_clip); });
    }
    Ref<Button> _button;
    std::string _clip = "tap";
    DESIGN(Component, _button, _clip)
};

class ToggleSoundButton : public Component {
    void Created() override {
        Listen(_toggle->Switched, [this](bool on) { SfxManager::PlayClip(on ? _onClip : _offClip); });
    }
    Ref<Toggle> _toggle;
    std::string _onClip = "toggle_on", _offClip = "toggle_off";
    DESIGN(Component, _toggle, _onClip, _offClip)
};

class SetSceneMusic : public Component {
    void Start() override { PlayMusic(); }
    void PlayMusic() { MusicManager::PlayClip(_sceneType); }
    SceneType _sceneType = SceneType::Unknown;
    DESIGN(Component, _sceneType, &SetSceneMusic::PlayMusic)
};

class PlaySoundFade : public Component {
    void Start() override {
        After(GameSeconds(_timeToFade), [this] { _loop->StopLoop(_fadeTime); });
    }
    Ref<PlaySoundLoop> _loop;
    float _timeToFade = 2, _fadeTime = 1; // seconds
    DESIGN(Component, _loop, _timeToFade, _fadeTime)
};

class AudioSettings : public Component {
    void Start() override {
        Follow(_musicVolumeSlider, MusicManager::Instance());
        Follow(_sfxVolumeSlider, SfxManager::Instance());
    }
    void Follow(Ref<Slider> slider, Ref<SoundChannel> channel) {
        if (!channel) return;
        slider->SetValue(channel->Volume());
        Listen(slider->Moved, [channel](float value) { channel->SetVolume(value); });
    }
    Ref<Slider> _musicVolumeSlider, _sfxVolumeSlider;
    DESIGN(Component, _musicVolumeSlider, _sfxVolumeSlider)
};

COMPONENT(PointerClickSound)
COMPONENT(ToggleSoundButton)
COMPONENT(SetSceneMusic)
COMPONENT(PlaySoundFade)
COMPONENT(AudioSettings)

} // namespace
