/*
 * Brings a sound to its wanted loudness, keeps its peaks under a ceiling, writes it and measures
 * the file. Publish does this in a fixed order and changes the sound it is given. Check and the
 * table use what ReadOgg gives back, so they also judge what the encoder did.
 */
#include "tools/sound/Output.h"
#include "tools/sound/Measure.h"
#include "tools/sound/Ogg.h"
#include "tools/sound/Text.h"
#include <cmath>
#include <filesystem>

// The highest peak of any sound. The encoder may raise it a little.
constexpr double peakCeiling = -2.0, highestPeak = -1.5;
constexpr double mostSoftened = 3; // dB; with more, a sound loses its attack
constexpr double loudnessTolerance = 0.8, sharpestSeam = 1;

static double Loudness(const Sound& sound, const Wanted& wanted) {
    return wanted.Music ? MusicLoudness(sound) : EffectLoudness(sound);
}

static void Check(const Sound& sound, const Wanted& wanted, size_t samples, double loudness, double peak) {
    const char* name = wanted.Name.c_str();
    if (std::fabs(loudness - wanted.Loudness) > loudnessTolerance)
        Report(Print("%s has a loudness of %.1f, not %.1f: its peaks allow no more", name, loudness, wanted.Loudness),
               Print("ask for %.1f or soften its hardest layer", std::floor(loudness * 10) / 10));
    if (peak > highestPeak)
        Report(Print("%s peaks at %.1f dB, above %.1f", name, peak, highestPeak), "soften its hardest layer");
    // The seam is judged only if the length is right, since missing or added samples would move
    // it.
    if (sound.Size() != samples)
        Report(Print("%s has %zu samples, not %zu: it would stutter", name, sound.Size(), samples), "build again");
    else if (double click = SeamClick(sound); wanted.Loops && click > sharpestSeam)
        Report(Print("%s clicks where it repeats: %.1f times as sharp as the sound around it", name, click),
               "let no hard note begin or end exactly there");
}

static void LowerTo(Sound& sound, double peak, double highest) {
    if (peak > highest) sound.Scale(FromDecibel(highest - peak));
}

void Output::Publish(Sound& sound, const Wanted& wanted) {
    sound.Scale(FromDecibel(wanted.Loudness - Loudness(sound, wanted)));
    // Leaves SoftenPeaks at most 3 dB above the ceiling. A peak of 4 dB is lowered to 1, which
    // makes the sound 3 dB quieter than wanted, and Check measures that.
    LowerTo(sound, ToDecibel(sound.Peak()), peakCeiling + mostSoftened);
    sound.SoftenPeaks(FromDecibel(peakCeiling));
    // Peaks between the samples can still exceed the ceiling, so the true peak is lowered last.
    LowerTo(sound, TruePeak(sound), peakCeiling);
    std::string path = Folder + "/" + wanted.Name + ".ogg";
    // Effects arrive with equal sides, so one channel loses nothing.
    WriteOgg(path, sound, wanted.Music ? 2 : 1, wanted.Music ? 0.3f : 0.4f);

    Sound heard = ReadOgg(path);
    double loudness = Loudness(heard, wanted), peak = TruePeak(heard);
    Check(heard, wanted, sound.Size(), loudness, peak);
    // DeleteOthers in Main.cpp takes the text before the first space as the name of a sound to
    // keep, so the name must stay first and contain no space.
    Table += Print("%-18s %6.2f s  %6.1f LUFS  %5.1f dB  %7.1f kB", wanted.Name.c_str(), heard.Seconds(), loudness,
                   peak, double(std::filesystem::file_size(path)) / 1000);
    Table += wanted.Loops ? Print("  seam %.1f\n", SeamClick(heard)) : "\n";
}
