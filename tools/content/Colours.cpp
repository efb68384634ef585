/*
 * Computes with colours given as text. Both public functions read the text into three parts from 0
 * to 1, change them and write them back as "#RRGGBB". MixColours works on red, green and blue
 * directly, DeepColour goes through hue, lightness and strength and back.
 */
#include "tools/content/Colours.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <stdexcept>

using Parts = std::array<double, 3>;

// A single digit is divided by 15, which equals doubling it: 8 / 15 is 0x88 / 255. The digits are
// checked first, so stoi always gets valid ones.
static Parts Read(const std::string& text) {
    auto digits = [&](size_t at, size_t count) { return std::stoi(text.substr(at, count), nullptr, 16); };
    if (text.starts_with('#') && text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos) {
        if (text.size() == 7) return {digits(1, 2) / 255.0, digits(3, 2) / 255.0, digits(5, 2) / 255.0};
        if (text.size() == 4) return {digits(1, 1) / 15.0, digits(2, 1) / 15.0, digits(3, 1) / 15.0};
    }
    throw std::runtime_error("'" + text + "' is not a colour; write it like #E23D74");
}

// Adding .5 rounds to the nearest step, and parts outside of 0 to 1 are clamped. The 8 characters
// are #, six digits and the closing zero.
static std::string Write(Parts colour) {
    char text[8];
    auto part = [&](size_t i) { return unsigned(std::clamp(colour[i] * 255 + .5, 0.0, 255.0)); };
    std::snprintf(text, sizeof text, "#%02X%02X%02X", part(0), part(1), part(2));
    return text;
}

std::string MixColours(const std::string& a, const std::string& b, double amount) {
    Parts from = Read(a), to = Read(b);
    for (size_t i = 0; i < 3; i++) from[i] += (to[i] - from[i]) * amount;
    return Write(from);
}

// All from 0 to 1; a Hue of 1/3 is green.
struct Tone {
    double Hue, Light, Strength;
};

static Tone ToneOf(Parts c) {
    double high = std::ranges::max(c), low = std::ranges::min(c), span = high - low, light = (high + low) / 2;
    // Greys have no hue, and black or white would divide by 0 below.
    if (span == 0) return {0, light, 0};
    double hue = high == c[0]   ? (c[1] - c[2]) / span
                 : high == c[1] ? 2 + (c[2] - c[0]) / span
                                : 4 + (c[0] - c[1]) / span;
    // Subtracting the floor wraps a hue below red: -.5 / 6 becomes about .917.
    return {hue / 6 - std::floor(hue / 6), light, span / (light <= .5 ? high + low : 2 - high - low)};
}

// The inverse of ToneOf. Red and blue read the same curve as green, a third of a turn ahead and
// behind.
static Parts PartsOf(Tone t) {
    double high = t.Light <= .5 ? t.Light * (1 + t.Strength) : t.Light + t.Strength - t.Light * t.Strength;
    double low = 2 * t.Light - high;
    auto part = [&](double hue) {
        hue -= std::floor(hue);
        double rise = hue < 1 / 6.0 ? hue * 6 : hue < .5 ? 1 : hue < 2 / 3.0 ? (2 / 3.0 - hue) * 6 : 0;
        return low + (high - low) * rise;
    };
    return {part(t.Hue + 1 / 3.0), part(t.Hue), part(t.Hue - 1 / 3.0)};
}

// An amount of 0 keeps the lightness, 1 leaves 28% of it. Pure yellow moves from hue .167 to .147.
// Greys have strength 0 and stay grey.
std::string DeepColour(const std::string& colour, double amount) {
    Tone tone = ToneOf(Read(colour));
    if (tone.Hue > .02 && tone.Hue < .2) tone.Hue -= .02;
    return Write(PartsOf({tone.Hue, tone.Light * (1 - amount * .72), std::min(1.0, tone.Strength * 1.02)}));
}
