#include "tools/sound/Sound.h"
#include <algorithm>
#include <cmath>

void Sound::Scale(double gain) {
    for (auto* side : {&Left, &Right})
        for (float& sample : *side) sample *= float(gain);
}

void Sound::Add(const Sound& other) {
    for (size_t i = 0; i < Size(); i++) {
        Left[i] += other.Left[i];
        Right[i] += other.Right[i];
    }
}

double Sound::Peak() const {
    double peak = 0;
    for (auto* side : {&Left, &Right})
        for (float sample : *side) peak = std::max(peak, double(std::fabs(sample)));
    return peak;
}

double FromDecibel(double decibel) { return std::pow(10.0, decibel / 20.0); }
double ToDecibel(double gain) { return 20.0 * std::log10(std::max(gain, 1e-9)); }
