/*
 * Renders the effects of a text and hands them to Output. BuildEffects runs BuildEffect once for
 * an effect, or once for each of its ranks. MixLayers renders the layers into buffers of one fixed
 * length and averages both sides; Fold or Trim then sets the final length. Both read only the left
 * side, so they depend on that averaging.
 */
#include "tools/sound/Effects.h"
#include "tools/sound/Harmony.h"
#include "tools/sound/Text.h"
#include <algorithm>
#include <cmath>

constexpr size_t longest = 6 * sampleRate;

// Each character after $ adds an octave: with rank 72, "$$" gives 84. A leading digit makes the
// text a pitch number.
static int Pitch(const std::string& note, int rank) {
    if (note[0] == '$') return rank + 12 * int(note.size() - 1);
    return std::isdigit(note[0]) ? int(ToNumber(note)) : ToPitch(note);
}

static Sound PlayLayer(Synth& synth, const Effect::Layer& layer, int rank) {
    std::vector<Note> notes;
    double at = 0;
    for (auto& chord : Split(layer.Notes, ',')) {
        for (auto& note : Split(chord, '+'))
            for (double start : layer.Starts) {
                if (note == "-") continue;
                long from = long((start + at) * sampleRate), to = long((start + at + layer.Length) * sampleRate);
                notes.push_back({from, to, 0, Pitch(note, rank), int(layer.Velocity)});
            }
        at += layer.Step;
    }
    synth.Choose(0, layer.With, 64, 0);
    Sound sound = synth.Render(notes, longest);
    // The same synth plays the next layer, so the tail of this one must end here.
    synth.Silence(0, sampleRate / 10);
    return sound;
}

static Sound MixLayers(Synth& synth, const Effect& effect, int rank) {
    Sound mix(longest);
    // The fixed seed gives equal noise on each run, so equal texts can give equal sounds.
    std::mt19937 random(11);
    for (auto& layer : effect.Layers) {
        AtLine(layer.Number);
        bool played = layer.Is == Effect::Layer::Kind::Play;
        Sound sound = played ? PlayLayer(synth, layer, rank) : MakeTone(layer, rank, random, longest);
        // Brings the peak to 1 before the level counts. The lower bound avoids a division by zero
        // for a silent layer.
        sound.Scale(FromDecibel(layer.Level) / std::max(sound.Peak(), 1e-9));
        mix.Add(sound);
    }
    AtLine(effect.Number);
    AddRoom(mix, effect.Room);
    for (size_t i = 0; i < mix.Size(); i++) mix.Left[i] = mix.Right[i] = (mix.Left[i] + mix.Right[i]) / 2;
    return mix;
}

// Adds the sound after the end to the beginning, as a loop plays it.
static Sound Fold(const Sound& mix, double seconds) {
    Sound loop(size_t(seconds * sampleRate));
    // With a loop of 2 s, what sounds at 2.5 s is added at 0.5 s. The loop needs at least one
    // sample, or the remainder has no divisor.
    for (size_t i = 0; i < mix.Size(); i++) loop.Left[i % loop.Size()] += mix.Left[i];
    loop.Right = loop.Left;
    return loop;
}

// Removes the silence around a sound and softens its edges.
static Sound Trim(const Sound& mix) {
    constexpr size_t fadeIn = 48;
    double peak = mix.Peak();
    size_t first = 0, last = mix.Size() - 1;
    while (first < last && std::fabs(mix.Left[first]) < peak * 0.003) first++;
    while (last > first && std::fabs(mix.Left[last]) < peak * 0.006) last--;
    // Starts 1 ms early, so that the fade-in is over when the sound begins.
    first = first > fadeIn ? first - fadeIn : 0;
    last = std::min(mix.Size(), last + sampleRate / 50);
    Sound sound(last - first);
    size_t fadeOut = sound.Size() / 4;
    for (size_t i = 0; i < sound.Size(); i++) {
        // The last quarter fades out: of 4800 samples, number 4199 gets 600 / 1200 = 0.5.
        double gain = std::min({1.0, double(i) / fadeIn, double(sound.Size() - 1 - i) / double(fadeOut)});
        sound.Left[i] = sound.Right[i] = float(mix.Left[first + i] * gain);
    }
    return sound;
}

static void BuildEffect(Synth& synth, const Effect& effect, const std::string& name, int rank, Output& output) {
    Sound mix = MixLayers(synth, effect, rank);
    if (mix.Peak() == 0) Fail("effect " + effect.Name + " is silent", "give it a layer");
    Sound sound = effect.Loop > 0 ? Fold(mix, effect.Loop) : Trim(mix);
    output.Publish(sound, {name, effect.Loudness, false, effect.Loop > 0});
}

void BuildEffects(Synth& synth, const std::string& path, Output& output) {
    for (auto& effect : ReadEffects(path)) {
        if (effect.Ranks.empty()) BuildEffect(synth, effect, effect.Name, 0, output);
        for (size_t i = 0; i < effect.Ranks.size(); i++) {
            AtLine(effect.Number);
            BuildEffect(synth, effect, Print("%s_%02zu", effect.Name.c_str(), i + 1), ToPitch(effect.Ranks[i]), output);
        }
    }
}
