#pragma once
#include <string>
#include <vector>

// Pitches are counted in semitones, like the keys of a piano: C4 is 60. Pitch classes have no octave: C is 0, B is 11.
int ToPitch(const std::string& note); // "Bb4"
double ToHertz(double pitch);

struct Chord {
    std::string Name;
    int Bass = 0;           // pitch class
    std::vector<int> Tones; // pitch classes, root first
    bool Has(int pitch) const;
};
Chord ToChord(const std::string& name); // "Ebmaj7", "F7/Eb"

// Four voices near the centre, which move as little as possible from the previous chord.
std::vector<int> Voices(const Chord& chord, int centre, const std::vector<int>& before);
