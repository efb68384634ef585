/*
 * Measures loudness, peaks and the seam of a loop, and lifts high frequencies. Both loudness
 * functions build on Windows, which filters each side and sums the power of both: EffectLoudness
 * takes the loudest window, MusicLoudness averages those above a gate. TruePeak and SeamClick work
 * on the unfiltered samples. Only LiftHighs changes the sound.
 */
#include "tools/sound/Measure.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace {

// Remembers the last two inputs and outputs, so each side needs its own filter and must pass
// through it in order.
struct Filter { // a filter of second order
    double B0, B1, B2, A1, A2, X1 = 0, X2 = 0, Y1 = 0, Y2 = 0;
    double operator()(double x) {
        double y = B0 * x + B1 * X1 + B2 * X2 - A1 * Y1 - A2 * Y2;
        X2 = X1;
        X1 = x;
        Y2 = Y1;
        Y1 = y;
        return y;
    }
};

double Lufs(double power) { return -0.691 + 10 * std::log10(std::max(power, 1e-12)); }

// The power that ears hear, in windows of 400 ms that begin every 100 ms.
std::vector<double> Windows(const Sound& sound) {
    static_assert(sampleRate == 48000, "the numbers of both filters below depend on it");
    constexpr size_t hop = sampleRate / 10;
    // With at least four parts, even an empty sound gives one window, which EffectLoudness needs
    // for its maximum.
    std::vector<double> power(std::max<size_t>(sound.Size() / hop + 1, 4), 0.0), windows;
    for (auto* side : {&sound.Left, &sound.Right}) {
        Filter shelf{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
        Filter high{1.0, -2.0, 1.0, -1.99004745483398, 0.99007225036621};
        for (size_t i = 0; i < side->size(); i++) {
            double y = high(shelf((*side)[i]));
            // Each part of 100 ms is divided by the samples of a whole window, so the sum of four
            // parts is a mean.
            power[i / hop] += y * y / (4 * hop);
        }
    }
    for (size_t i = 0; i + 4 <= power.size(); i++)
        windows.push_back(power[i] + power[i + 1] + power[i + 2] + power[i + 3]);
    return windows;
}

double MeanAbove(const std::vector<double>& windows, double gate) {
    double sum = 0;
    int count = 0;
    for (double window : windows) {
        if (Lufs(window) <= gate) continue;
        sum += window;
        count++;
    }
    return count ? Lufs(sum / count) : Lufs(0);
}

constexpr int tapCount = 12;
using Taps = std::array<std::array<double, tapCount>, 4>;

Taps MakeTaps() { // a windowed sinc for each quarter of the way to the next sample
    Taps taps{};
    for (int quarter = 0; quarter < 4; quarter++)
        for (int k = 0; k < tapCount; k++) {
            // The wanted point lies `quarter` fourths of the way from sample 5 to sample 6, and x
            // is the distance from it. The window would reach zero at 6.5, just beyond the
            // farthest sample.
            double x = k - 5 - quarter / 4.0, window = 0.5 + 0.5 * std::cos(std::numbers::pi * x / 6.5);
            taps[quarter][k] = (x == 0 ? 1 : std::sin(std::numbers::pi * x) / (std::numbers::pi * x)) * window;
        }
    return taps;
}

} // namespace

double EffectLoudness(const Sound& sound) {
    auto windows = Windows(sound);
    return Lufs(*std::ranges::max_element(windows));
}

double MusicLoudness(const Sound& sound) {
    auto windows = Windows(sound);
    // The inner call gives a first mean without the windows up to -70. If that is -20, the outer
    // call counts only windows above -30.
    return MeanAbove(windows, MeanAbove(windows, -70) - 10);
}

double TruePeak(const Sound& sound) {
    static const Taps taps = MakeTaps();
    double peak = sound.Peak();
    for (auto* side : {&sound.Left, &sound.Right})
        for (size_t i = 0; i + tapCount < side->size(); i++) {
            const float* at = &(*side)[i];
            // Saves the sums where both neighbours of the point lie well below the peak found so
            // far.
            if (std::fabs(at[5]) < peak * 0.6 && std::fabs(at[6]) < peak * 0.6) continue;
            for (auto& quarter : taps) {
                double y = 0;
                for (int k = 0; k < tapCount; k++) y += quarter[k] * at[k];
                peak = std::max(peak, std::fabs(y));
            }
        }
    return ToDecibel(peak);
}

double SeamClick(const Sound& sound) {
    constexpr long around = sampleRate / 400;
    double worst = 0;
    for (auto* side : {&sound.Left, &sound.Right}) {
        long size = long(side->size());
        // Indices wrap round, so -1 is the last sample. They go down to -120, so each side needs
        // at least 120 samples.
        auto at = [&](long i) { return double((*side)[size_t((i + size) % size)]); };
        auto bend = [&](long i) { return std::fabs(at(i - 1) - 2 * at(i) + at(i + 1)); };
        // This lower bound keeps tiny bends in a nearly silent surrounding from counting as
        // clicks.
        double usual = 0.003;
        for (long i = 2; i < around; i++) usual = std::max({usual, bend(i), bend(-i)});
        // Only these two bends span the seam: the one at -1 uses the samples -2, -1 and 0.
        worst = std::max(worst, std::max(bend(-1), bend(0)) / usual);
    }
    return worst;
}

void LiftHighs(Sound& sound, double corner, double decibel) {
    // Divides by 40 and not 20, because the highest frequencies are lifted by the square of
    // `gain`: 6 dB gives 1.41, squared about 2.
    double gain = std::pow(10, decibel / 40), turn = 2 * std::numbers::pi * corner / sampleRate; // radians per sample
    double more = gain + 1, less = gain - 1, cosine = std::cos(turn), slope = std::sqrt(2 * gain) * std::sin(turn);
    double whole = more - less * cosine + slope; // all five numbers are parts of it
    for (auto* side : {&sound.Left, &sound.Right}) {
        Filter filter{gain * (more + less * cosine + slope) / whole, -2 * gain * (less + more * cosine) / whole,
                      gain * (more + less * cosine - slope) / whole, 2 * (less - more * cosine) / whole,
                      (more - less * cosine - slope) / whole};
        for (float& sample : *side) sample = float(filter(sample));
    }
}
