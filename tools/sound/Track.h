#pragma once
#include "tools/sound/Harmony.h"
#include "tools/sound/Output.h"
#include "tools/sound/Synth.h"
#include <map>

// The text of a looping piece of music.
struct Track {
    struct Part {
        int Channel;
        std::string Instrument;
        int Level = 0; // in dB, compared with the other parts
        int Pan = 64, Reverb = 40, Velocity = 80, Centre = 60;
    };
    struct Line { // what one part does in a section
        std::string Part;
        bool Figure; // true: the part plays a figure; false: it plays notes
        std::vector<std::vector<std::string>> Bars;
        int Number;
    };
    struct Section {
        std::vector<std::vector<Chord>> Chords; // the chords of each bar
        std::vector<Line> Lines;
    };

    std::string Name;
    double Tempo = 90, Loudness = -20, Bright = 0;
    double Swing = 0.5; // where the second half of a beat begins
    int Beats = 4;
    int Number = 0;
    std::map<std::string, Part> Parts;
    std::map<std::string, Section> Sections;
    std::vector<std::string> Order;
};
Track ReadTrack(const std::string& path);

struct Score {
    std::vector<Note> Notes;
    int Bars = 0;
    int Weighty = 0, ChordTones = 0; // accented notes of the tune, and how many of them belong to their chord
    double BeatLength = 0;           // samples
};
Score Compose(const Track& track);

void BuildTrack(Synth& synth, const std::string& path, Output& output);
