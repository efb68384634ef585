#pragma once
#include "engine/sound/Mixer.h"
#include <functional>
#include <mutex>

namespace engine {

// Plays effects and music by name: "coin" plays coin.ogg from the sound folder. Without a sound device, everything
// works the same way, but nothing is heard.
class SoundPlayer {
public:
    explicit SoundPlayer(std::filesystem::path folder) : _mixer(std::move(folder)) {}
    ~SoundPlayer() { Close(); }
    SoundPlayer(const SoundPlayer&) = delete;

    void Open();             // opens the device. Having none is not an error
    void Close();            // nothing can be heard from here on
    void Pause(bool paused); // silences the game while it is in the background
    bool Paused() const { return _paused; }

    bool Has(const std::string& name) const { return _mixer.Has(name); }
    void Play(const std::string& effect, float gain = 1); // at most once in 50 ms: equal copies would only be louder
    void Loop(const std::string& effect, float gain = 1); // repeats the effect until Fade or StopEffects
    void Fade(const std::string& effect, float seconds = 0);
    void StopEffects();
    void PlayMusic(const std::string& track, float fadeSeconds = 1); // does nothing if the track is already playing
    void StopMusic(float fadeSeconds = 1);
    const std::string& Track() const { return _track; } // empty: none
    void SetGain(SoundGroup group, float gain);

    std::function<void(const std::string& name)> Began; // fires for each effect and each piece of music

    // Fills in the next samples, left and right by turns. The device calls this on its own thread.
    void Mix(std::span<float> stereo);

private:
    void Post(std::function<void()> call); // lets the audio thread call it

    Mixer _mixer;
    std::mutex _lock;
    std::vector<std::function<void()>> _posted;
    std::map<std::string, double> _lastPlayed; // by effect: the second of real time
    std::string _track;
    uint32_t _device = 0;
    bool _silent = false, _paused = false;
};

} // namespace engine
