/*
 * Turns the names of notes and chords into numbers and picks the voices for a chord. PitchClass
 * serves both ToPitch and ToChord and does not wrap its result: Cb is -1, which puts Cb4 just
 * below C4, while ToChord wraps it to 11. Voices builds candidates with Stack and keeps the one
 * that Cost rates lowest.
 */
#include "tools/sound/Harmony.h"
#include "tools/sound/Text.h"
#include <algorithm>
#include <cmath>
#include <map>

// Reads the letter and its signs, and moves `at` behind them.
static int PitchClass(const std::string& text, size_t& at) {
    static const int steps[] = {9, 11, 0, 2, 4, 5, 7};
    if (at >= text.size() || text[at] < 'A' || text[at] > 'G')
        Fail("\"" + text + "\" is not a note", "begin with A to G");
    int pitch = steps[text[at++] - 'A'];
    while (at < text.size() && (text[at] == '#' || text[at] == 'b')) pitch += text[at++] == '#' ? 1 : -1;
    return pitch;
}

int ToPitch(const std::string& note) {
    size_t at = 0;
    int pitch = PitchClass(note, at);
    // Exactly one digit must follow the signs, so octaves go from 0 to 9.
    if (at + 1 != note.size() || !std::isdigit(note[at])) Fail("\"" + note + "\" has no octave", "write it like Bb4");
    // Bb4 gives 11 - 1 + 12 * 5 = 70.
    return pitch + 12 * (note[at] - '0' + 1);
}

double ToHertz(double pitch) { return 440 * std::exp2((pitch - 69) / 12.0); }

bool Chord::Has(int pitch) const { return std::ranges::find(Tones, pitch % 12) != Tones.end(); }

static const std::vector<int>& Intervals(const std::string& kind, const std::string& chord) {
    // The root comes first in each list, because Voices drops the first of five tones. Ninths are
    // stored as 2, without their octave.
    static const std::map<std::string, std::vector<int>> kinds = {
        {"", {0, 4, 7}},           {"m", {0, 3, 7}},         {"7", {0, 4, 7, 10}},
        {"maj7", {0, 4, 7, 11}},   {"m7", {0, 3, 7, 10}},    {"6", {0, 4, 7, 9}},
        {"m6", {0, 3, 7, 9}},      {"9", {0, 4, 7, 10, 2}},  {"maj9", {0, 4, 7, 11, 2}},
        {"m9", {0, 3, 7, 10, 2}},  {"69", {0, 4, 7, 9, 2}},  {"add9", {0, 4, 7, 2}},
        {"sus4", {0, 5, 7}},       {"7sus4", {0, 5, 7, 10}}, {"9sus4", {0, 5, 7, 10, 2}},
        {"7b9", {0, 4, 7, 10, 1}}, {"13", {0, 4, 10, 2, 9}}, {"m7b5", {0, 3, 6, 10}},
        {"dim7", {0, 3, 6, 9}}};
    auto found = kinds.find(kind);
    if (found == kinds.end()) {
        std::string known;
        for (auto& [name, intervals] : kinds) known += " " + name;
        Fail("unknown chord \"" + chord + "\"", "the endings after the root are" + known);
    }
    return found->second;
}

Chord ToChord(const std::string& name) {
    Chord chord{name, 0, {}};
    size_t at = 0, slash = name.find('/');
    int root = PitchClass(name, at);
    // In F7/Eb the root ends at 1 and the slash is at 2, which leaves "7". Without a slash, substr
    // takes the rest of the name.
    for (int interval : Intervals(name.substr(at, slash - at), name))
        chord.Tones.push_back((root + interval + 12) % 12);
    if (slash != name.npos) root = PitchClass(name, ++slash);
    chord.Bass = (root + 12) % 12;
    return chord;
}

// Stacks the pitch classes closely upwards, from `turn` on. `open` lowers the second voice from the top by an octave.
static std::vector<int> Stack(const std::vector<int>& classes, size_t turn, int octave, bool open) {
    std::vector<int> voices;
    // With turn 1 and octave 5, the classes 0, 4, 7, 10 give 64, 67, 70, 72; `open` then turns the
    // 70 into 58.
    int lowest = octave * 12;
    for (size_t i = 0; i < classes.size(); i++) {
        int pitch = classes[(turn + i) % classes.size()];
        while (pitch < lowest) pitch += 12;
        voices.push_back(pitch);
        lowest = pitch + 1;
    }
    if (open) {
        voices[voices.size() - 2] -= 12;
        // The lowered voice may now lie below others, and Cost compares two chords voice by voice
        // from the bottom.
        std::ranges::sort(voices);
    }
    return voices;
}

static double Cost(const std::vector<int>& voices, int centre, const std::vector<int>& before) {
    double cost = 0;
    for (size_t i = 0; i < voices.size(); i++) {
        // Movement counts only between chords with equally many voices, so an empty `before` adds
        // no cost.
        double move = before.size() == voices.size() ? std::abs(voices[i] - before[i]) : 0;
        // With centre 60, a voice at 48 costs 12 * 0.35 + 2 * 3 = 10.2 before its movement.
        cost += std::abs(voices[i] - centre) * 0.35 + std::max(0, 50 - voices[i]) * 3 + move;
    }
    for (size_t i = 1; i < voices.size(); i++)
        if (voices[i] - voices[i - 1] == 1) cost += 6; // voices that are a semitone apart sound muddy
    return cost;
}

std::vector<int> Voices(const Chord& chord, int centre, const std::vector<int>& before) {
    std::vector<int> classes = chord.Tones, best;
    if (classes.size() > 4) classes.erase(classes.begin()); // the bass plays the root
    double bestCost = 1e9;
    for (size_t turn = 0; turn < classes.size(); turn++)
        for (int octave = 2; octave < 7; octave++)
            for (bool open : {false, true}) {
                auto voices = Stack(classes, turn, octave, open);
                double cost = Cost(voices, centre, before);
                // Of equal costs, the earlier candidate stays.
                if (cost >= bestCost) continue;
                bestCost = cost;
                best = voices;
            }
    return best;
}
