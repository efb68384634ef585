#include "engine/sound/SoundPlayer.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include <SDL.h>
#include <dlfcn.h>

namespace engine {

static void SayNothing(const char*, int, const char*, int, const char*, ...) {}

// On a machine without a sound card, the system's library would fill the console with messages.
static void HushAlsa() {
    void* found = dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler");
    if (found) reinterpret_cast<int (*)(decltype(&SayNothing))>(found)(SayNothing);
}

void SoundPlayer::Open() {
    if (_device || _silent) return;
    HushAlsa();
    SDL_AudioSpec wanted{};
    wanted.freq = SoundRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* player, Uint8* bytes, int size) {
        static_cast<SoundPlayer*>(player)->Mix({reinterpret_cast<float*>(bytes), size / sizeof(float)});
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (_device) return SDL_PauseAudioDevice(_device, _paused);
    LogInfo(SDL_GetError(), "Without sound");
    Close();
}

void SoundPlayer::Close() {
    if (_device) SDL_CloseAudioDevice(_device);
    _device = 0;
    _silent = true;
    _posted.clear();
}

void SoundPlayer::Pause(bool paused) {
    _paused = paused;
    if (_device) SDL_PauseAudioDevice(_device, paused);
}

void SoundPlayer::Play(const std::string& effect, float gain) {
    double now = Clocks::Now(Clock::Real);
    auto [last, first] = _lastPlayed.try_emplace(effect, now);
    if (!first && now - last->second < 0.0499) return;
    last->second = now;
    if (Began) Began(effect);
    Post([this, effect, gain] { _mixer.Play(effect, gain, false); });
}

void SoundPlayer::Loop(const std::string& effect, float gain) {
    if (Began) Began(effect);
    Post([this, effect, gain] { _mixer.Play(effect, gain, true); });
}

void SoundPlayer::Fade(const std::string& effect, float seconds) {
    Post([this, effect, seconds] { _mixer.Fade(effect, seconds); });
}

void SoundPlayer::StopEffects() {
    Post([this] { _mixer.StopEffects(); });
}

void SoundPlayer::PlayMusic(const std::string& track, float fadeSeconds) {
    if (track == _track) return;
    _track = track;
    if (Began) Began(track);
    Post([this, track, fadeSeconds] { _mixer.PlayMusic(track, fadeSeconds); });
}

void SoundPlayer::StopMusic(float fadeSeconds) {
    _track.clear();
    Post([this, fadeSeconds] { _mixer.StopMusic(fadeSeconds); });
}

void SoundPlayer::SetGain(SoundGroup group, float gain) {
    Post([this, group, gain] { _mixer.SetGain(group, gain); });
}

void SoundPlayer::Post(std::function<void()> call) {
    if (_silent) return;
    std::lock_guard lock(_lock);
    _posted.push_back(std::move(call));
}

void SoundPlayer::Mix(std::span<float> stereo) {
    std::vector<std::function<void()>> calls;
    {
        std::lock_guard lock(_lock);
        calls.swap(_posted);
    }
    for (auto& call : calls) call();
    _mixer.Mix(stereo);
}

} // namespace engine
