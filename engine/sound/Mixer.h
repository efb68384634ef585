#pragma once
#include "engine/sound/SoundFile.h"
#include <map>
#include <string>

namespace engine {

enum class SoundGroup : uint8_t { Music, Effects };

// A loudness that changes gradually, so that nothing clicks.
class Gain {
public:
    explicit Gain(float now = 1) : _now(now), _target(now) {}
    void Glide(float target, float seconds);
    float Next();
    bool Silent() const { return _now == 0 && _target == 0; }

private:
    float _now, _target, _step = 0;
};

// Turns everything down for a moment when several loud sounds play at once. It delays the sound by 5 ms, so that it
// knows each peak in advance and nothing crackles.
class Limiter {
public:
    void Pass(std::span<float> stereo);

private:
    static constexpr int ahead = SoundRate / 200;
    std::vector<float> _coming = std::vector<float>(2 * ahead);
    size_t _at = 0;
    int _holds = 0; // samples until the loudness may rise again
    float _gain = 1, _target = 1, _step = 0;
};

// Adds up everything that plays. It belongs to the audio thread. The game uses SoundPlayer.
class Mixer {
public:
    explicit Mixer(std::filesystem::path folder) : _folder(std::move(folder)) {}
    bool Has(const std::string& name) const; // safe on any thread
    void Play(const std::string& name, float gain, bool loop);
    void Fade(const std::string& name, float seconds);   // fades out every copy of that effect
    void PlayMusic(const std::string& name, float fade); // meanwhile, the last music fades out
    void StopMusic(float fade);
    void StopEffects();
    void SetGain(SoundGroup group, float gain);
    void Mix(std::span<float> stereo);

private:
    struct Voice {
        std::shared_ptr<SoundClip> Clip; // set for effects
        std::unique_ptr<SoundFile> File; // set for music, which begins again at its end
        size_t At = 0;
        Gain Loudness{};
        bool Loop = false; // true: the effect begins again at its end
        size_t Read(std::span<float> stereo);
    };
    bool Add(Voice& voice, std::span<float> stereo); // false: the voice has ended
    // Returns null and logs a line if the file can't be read.
    template <class T> std::unique_ptr<T> Load(const std::string& name);

    std::filesystem::path _folder;
    std::map<std::string, std::shared_ptr<SoundClip>> _clips; // null: there is no such file
    std::vector<Voice> _voices;
    std::vector<float> _one, _group;
    Gain _gains[2];
    Limiter _limiter;
};

} // namespace engine
