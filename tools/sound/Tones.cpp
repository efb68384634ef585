/*
 * Synthesizes the tones and noises of effects and adds the echo of a room. MakeTone runs a new
 * Voice for each start of a layer and mixes them into both sides alike. AddRoom sends each side
 * through a Room of its own and adds the echo to the dry samples. Voice and Room carry state from
 * one sample to the next, so their Next must be called once for each sample, in order.
 */
#include "tools/sound/Effects.h"
#include "tools/sound/Harmony.h"
#include "tools/sound/Text.h"
#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

namespace {

// A gliding tone or a band of noise, sample by sample.
class Voice {
public:
    Voice(const Effect::Layer& layer, int rank, std::mt19937& random) : _layer(layer), _random(random) {
        // Without a '>' both ends are the same text and the pitch stays constant.
        auto ends = Split(layer.Notes, '>');
        _from = Frequency(ends.front(), rank);
        _to = Frequency(ends.back(), rank);
    }

    double Next(double t) {
        // Glides by equal intervals in equal times: from 200 to 800 Hz it passes 400 Hz halfway.
        double frequency = _from * std::pow(_to / _from, t / _layer.Length);
        double strength = Strength(t);
        // Summing up the turns keeps the wave continuous while the frequency changes.
        _phase += frequency / sampleRate;
        return (_layer.Is == Effect::Layer::Kind::Noise ? Noise(frequency) : Tone(t)) * strength;
    }

private:
    static double Frequency(const std::string& text, int rank) {
        // "$" stands for the rank itself, and each further character raises it by 12.
        if (text[0] == '$') return ToHertz(rank + 12 * int(text.size() - 1));
        return std::isdigit(text[0]) ? ToNumber(text) : ToHertz(ToPitch(text));
    }

    double Strength(double t) const {
        double length = _layer.Length, attack = _layer.Attack;
        if (t < attack) return 0.5 - 0.5 * std::cos(std::numbers::pi * t / attack);
        // The decay has fallen to about 0.004 at the end. The last 4 ms also fade in a straight
        // line to 0, which avoids a click.
        return std::exp(-5.5 * (t - attack) / (length - attack)) * std::min(1.0, (length - t) / 0.004);
    }

    double Noise(double frequency) {
        // A state variable filter. The limit of 7500 Hz keeps k at 0.94 or less, because such a
        // filter can become unstable at high frequencies.
        double k = 2 * std::sin(std::numbers::pi * std::min(frequency, 7500.0) / sampleRate);
        _low += k * _band;
        _band += k * (_random() / double(std::mt19937::max()) * 2 - 1 - _low - _band * _layer.Width);
        return _band;
    }

    double Tone(double t) const {
        double turn = 2 * std::numbers::pi * _phase;
        if (_layer.With == "sine") return std::sin(turn);
        if (_layer.With == "soft") return std::sin(turn) + std::sin(2 * turn) * 0.3 + std::sin(3 * turn) * 0.12;
        if (_layer.With == "bell")
            return std::sin(turn + 1.6 * std::exp(-9 * t / _layer.Length) * std::sin(turn * 3.5));
        Fail("unknown wave \"" + _layer.With + "\"", "use sine, soft or bell");
    }

    const Effect::Layer& _layer;
    std::mt19937& _random;
    double _from, _to, _phase = 0, _low = 0, _band = 0;
};

constexpr int echoes = 4, diffusers = 2;

// A room: four echoes that feed each other, then two diffusers.
class Room {
public:
    explicit Room(size_t extra) {
        // Lengths in samples: the first four belong to the echoes, the last two to the diffusers.
        for (size_t length : {1583, 1867, 2137, 2389, 547, 181}) _lines.emplace_back(length + extra);
    }

    double Next(double dry) {
        double wet = 0;
        for (int i = 0; i < echoes; i++) {
            float& delayed = Delayed(i);
            wet += delayed;
            // A low-pass in the feedback, so high tones die away faster than low ones. The factor
            // 0.78 makes every round quieter.
            _dull[i] += 0.55 * (delayed - _dull[i]);
            delayed = float(dry + _dull[i] * 0.78);
        }
        wet *= 0.25;
        for (int i = echoes; i < echoes + diffusers; i++) {
            float& delayed = Delayed(i);
            // An all-pass: it spreads the echo in time but leaves the balance of frequencies as it
            // is.
            double out = delayed - 0.5 * wet;
            delayed = float(wet + 0.5 * out);
            wet = out;
        }
        _at++;
        return wet;
    }

private:
    // Reading and then overwriting the same element delays a value by exactly the length of its
    // line.
    float& Delayed(int line) { return _lines[line][_at % _lines[line].size()]; }

    std::vector<std::vector<float>> _lines;
    double _dull[echoes] = {};
    size_t _at = 0;
};

} // namespace

Sound MakeTone(const Effect::Layer& layer, int rank, std::mt19937& random, size_t length) {
    Sound sound(length);
    for (double start : layer.Starts) {
        Voice voice(layer, rank, random);
        for (long i = 0; i < long(layer.Length * sampleRate); i++) {
            float sample = float(voice.Next(double(i) / sampleRate));
            size_t at = size_t(start * sampleRate) + i;
            // Overlapping starts add up, and what lies beyond the length is cut off.
            if (at < length) sound.Left[at] = sound.Right[at] += sample;
        }
    }
    return sound;
}

void AddRoom(Sound& sound, double amount) {
    // The sound keeps its length, so an echo that still rings at the end is lost.
    if (amount <= 0) return;
    size_t extra = 0;
    for (auto* side : {&sound.Left, &sound.Right}) {
        Room room(extra);
        extra += 37; // left and right differ a little
        for (float& sample : *side) sample += float(room.Next(sample) * amount);
    }
}
