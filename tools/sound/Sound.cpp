/*
 * Scales, mixes and measures stereo samples, lowers their peaks smoothly, and converts between
 * decibels and linear gain.
 */
#include "tools/sound/Sound.h"
#include <algorithm>
#include <cmath>
#include <numbers>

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

void Sound::SoftenPeaks(double ceiling) {
    constexpr long around = sampleRate / 200;
    long size = long(Size());
    std::vector<double> down(Size()); // the part of each sample that is taken away
    for (long i = 0; i < size; i++) {
        // A peak of 1 under a ceiling of 0.75 gives 0.25. At or below the ceiling the result is 0
        // and the inner loop does nothing.
        double above = 1 - ceiling / std::max({ceiling, std::fabs(double(Left[i])), std::fabs(double(Right[i]))});
        for (long j = -around; above > 0 && j <= around; j++) {
            double& share = down[size_t((i + j + size) % size)]; // a loop's end also lowers its beginning
            // The largest share wins instead of a sum, so neighbouring peaks don't lower the same
            // sample twice.
            share = std::max(share, above * (0.5 + 0.5 * std::cos(std::numbers::pi * double(j) / around)));
        }
    }
    // Applied only after the search, which has to measure unchanged samples.
    for (size_t i = 0; i < Size(); i++) {
        Left[i] *= float(1 - down[i]);
        Right[i] *= float(1 - down[i]);
    }
}

double FromDecibel(double decibel) { return std::pow(10.0, decibel / 20.0); }
// The lower bound turns silence into -180 dB instead of minus infinity.
double ToDecibel(double gain) { return 20.0 * std::log10(std::max(gain, 1e-9)); }
