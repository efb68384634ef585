#include "engine/sound/Mixer.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

namespace engine {

constexpr float softEdge = 0.02f; // seconds. Quicker changes sound like a click

void Limiter::Pass(std::span<float> stereo) {
    constexpr float loudest = 0.84f;                   // -1.5 dB
    constexpr float recovery = 1 / (0.4f * SoundRate); // from silence to full loudness in 0.4 s
    for (size_t i = 0; i < stereo.size(); i += 2) {
        float allowed = loudest / std::max({loudest, std::fabs(stereo[i]), std::fabs(stereo[i + 1])});
        if (allowed < 1) _holds = ahead;
        else if (_holds) _holds--;
        else _target = std::min(1.f, _target + recovery);
        if (allowed < _target) {
            _target = allowed;
            _step = std::min(_step, (_target - _gain) / ahead);
        }
        if (_gain > _target) _gain = std::max(_target, _gain + _step);
        else _gain = _target, _step = 0;
        for (size_t side : {i, i + 1}) {
            std::swap(stereo[side], _coming[_at]);
            stereo[side] *= _gain;
            _at = (_at + 1) % _coming.size();
        }
    }
}

template <class T> std::unique_ptr<T> Mixer::Load(const std::string& name) {
    try {
        return std::make_unique<T>(_folder / (name + ".ogg"));
    } catch (const FileError& error) { LogError(error.what(), "Sound"); }
    return nullptr;
}

bool Mixer::Has(const std::string& name) const { return !name.empty() && exists(_folder / (name + ".ogg")); }

void Gain::Glide(float target, float seconds) {
    _target = target;
    _step = (target - _now) / (std::max(seconds, softEdge) * SoundRate);
}

float Gain::Next() {
    if (_now == _target) return _now;
    _now += _step;
    if (_step > 0 ? _now > _target : _now < _target) _now = _target;
    return _now;
}

void Mixer::Play(const std::string& name, float gain, bool loop) {
    auto [clip, first] = _clips.try_emplace(name);
    if (first) clip->second = Load<SoundClip>(name);
    if (clip->second) _voices.push_back({clip->second, nullptr, 0, Gain(gain), loop});
}

void Mixer::Fade(const std::string& name, float seconds) {
    auto clip = _clips.find(name);
    if (clip == _clips.end() || !clip->second) return;
    for (auto& voice : _voices)
        if (voice.Clip == clip->second) voice.Loudness.Glide(0, seconds);
}

void Mixer::PlayMusic(const std::string& name, float fade) {
    StopMusic(fade);
    Voice voice{nullptr, Load<SoundFile>(name), 0, Gain(0)};
    voice.Loudness.Glide(1, fade);
    if (voice.File) _voices.push_back(std::move(voice));
}

void Mixer::StopMusic(float fade) {
    for (auto& voice : _voices)
        if (voice.File) voice.Loudness.Glide(0, fade);
}

void Mixer::StopEffects() {
    for (auto& voice : _voices)
        if (voice.Clip) voice.Loudness.Glide(0, softEdge);
}

void Mixer::SetGain(SoundGroup group, float gain) { _gains[int(group)].Glide(gain, softEdge); }

size_t Mixer::Voice::Read(std::span<float> stereo) {
    if (Clip) {
        size_t pairs = Clip->Read(At, stereo);
        At += pairs;
        while (Loop && 2 * pairs < stereo.size()) {
            At = Clip->Read(0, stereo.subspan(2 * pairs));
            if (!At) break;
            pairs += At;
        }
        return pairs;
    }
    size_t read = File->Read(stereo);
    while (read < stereo.size()) {
        File->Rewind();
        size_t more = File->Read(stereo.subspan(read));
        if (!more) break;
        read += more;
    }
    return read / 2;
}

bool Mixer::Add(Voice& voice, std::span<float> stereo) {
    size_t pairs = voice.Read(_one);
    for (size_t i = 0; i < pairs; i++) {
        float gain = voice.Loudness.Next();
        stereo[2 * i] += _one[2 * i] * gain;
        stereo[2 * i + 1] += _one[2 * i + 1] * gain;
    }
    return pairs == stereo.size() / 2 && !voice.Loudness.Silent();
}

void Mixer::Mix(std::span<float> stereo) {
    std::ranges::fill(stereo, 0.f);
    _one.resize(stereo.size());
    for (SoundGroup group : {SoundGroup::Music, SoundGroup::Effects}) {
        _group.assign(stereo.size(), 0);
        std::erase_if(_voices, [&](Voice& voice) {
            bool music = voice.File != nullptr;
            return music == (group == SoundGroup::Music) && !Add(voice, _group);
        });
        for (size_t i = 0; i < stereo.size(); i += 2) {
            float gain = _gains[int(group)].Next();
            stereo[i] += _group[i] * gain;
            stereo[i + 1] += _group[i + 1] * gain;
        }
    }
    _limiter.Pass(stereo);
}

} // namespace engine
