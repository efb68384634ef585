#pragma once
#include "tools/sound/Output.h"
#include "tools/sound/Synth.h"
#include <map>
#include <random>

// A short sound of several layers, which are equally loud before their `level` counts.
struct Effect {
    struct Layer {
        enum class Kind { Play, Tone, Noise } Is;
        std::string With; // the name of an instrument or a wave
        // C5+F5,A5 for instruments, or a range like 300>700 in Hertz or notes; $ is the note of the rank.
        std::string Notes;
        int Number;
        std::vector<double> Starts{0};
        double Step = 0.08, Length = 0.3, Attack = 0.002, Velocity = 90, Level = 0, Width = 1;
    };
    std::string Name;
    double Loudness;
    int Number;
    double Room = 0, Loop = 0;
    std::vector<Layer> Layers;
    std::vector<std::string> Ranks; // one file for each of these notes
};
std::vector<Effect> ReadEffects(const std::string& path);

Sound MakeTone(const Effect::Layer& layer, int rank, std::mt19937& random, size_t length); // makes tones and noises
void AddRoom(Sound& sound, double amount);

void BuildEffects(Synth& synth, const std::string& path, Output& output);
