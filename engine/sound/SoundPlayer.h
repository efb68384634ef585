#pragma once
#include "engine/sound/Mixer.h"
#include <functional>
#include <mutex>

namespace engine {

// Effects and music by name: "coin" plays coin.ogg of the sound folder. Without a sound device everything may be called
// as ever and nothing is heard.
class SoundPlayer {
public:
    explicit SoundPlayer(std::filesystem::path folder) : _mixer(std::move(folder)) {}
    ~SoundPlayer() { Close(); }
    SoundPlayer(const SoundPlayer&) = delete;

    void Open();             // the device; none is no failure
    void Close();            // silent from here on
    void Pause(bool paused); // while the application is in the background
    bool Paused() const { return _paused; }

    bool Has(const std::string& name) const { return _mixer.Has(name); }
    void Play(const std::string& effect, float gain = 1); // at most once in 50 ms: equal copies only grow louder
    void Loop(const std::string& effect, float gain = 1); // until it is faded or all effects stop
    void Fade(const std::string& effect, float seconds = 0);
    void StopEffects();
    void PlayMusic(const std::string& track, float fadeSeconds = 1); // nothing when it plays already
    void StopMusic(float fadeSeconds = 1);
    const std::string& Track() const { return _track; } // empty: none
    void SetGain(SoundGroup group, float gain);

    std::function<void(const std::string& name)> Began; // an effect or a piece of music

    void Mix(std::span<float> stereo); // the next samples, left and right by turns; the device asks on its own thread

private:
    void Post(std::function<void()> call); // to the audio thread

    Mixer _mixer;
    std::mutex _lock;
    std::vector<std::function<void()>> _posted;
    std::map<std::string, double> _lastPlayed; // real seconds
    std::string _track;
    uint32_t _device = 0;
    bool _silent = false, _paused = false;
};

} // namespace engine
