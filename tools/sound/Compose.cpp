/*
 * Turns a parsed track into a score whose times are counted in samples. Sections are played in
 * order, each line of a section bar by bar, and the written words end up as calls of Add, which
 * sets the time and loudness of every note. The current section, part and bar are shared state
 * that must be set before notes are added. The random generator has a fixed seed, so the same
 * track gives the same score, but an extra or reordered note changes the unevenness of those after
 * it.
 */
#include "tools/sound/Text.h"
#include "tools/sound/Track.h"
#include <algorithm>
#include <cmath>
#include <random>

namespace {

// Case matters, as h and H differ. The message in PlayDrum lists these letters too, so keep both
// in step.
const std::map<char, int> drums = {{'k', 36}, {'i', 37}, {'s', 38}, {'c', 39}, {'h', 42}, {'H', 44},
                                   {'r', 51}, {'t', 54}, {'m', 70}, {'w', 76}, {'g', 81}, {'a', 82}};

// Turns the text of a track into notes, slightly uneven as if people played them.
class Composer {
public:
    // At tempo 120 a beat is half of sampleRate.
    explicit Composer(const Track& track) : _track(track) { _score.BeatLength = 60.0 / track.Tempo * sampleRate; }

    Score Run() {
        for (auto& name : _track.Order) {
            _section = &_track.Sections.at(name);
            for (auto& line : _section->Lines) PlayLine(line);
            // Advances only after all lines, since they sound together and start at the same bar.
            _score.Bars += int(_section->Chords.size());
        }
        // The score is moved out, so a Composer can run only once.
        return std::move(_score);
    }

private:
    struct Step { // one letter of a figure
        char Letter;
        double At;
    };
    struct Voicing {
        std::string Chord;
        std::vector<int> Pitches;
    };

    double Around(double range) { return (_random() / double(std::mt19937::max()) * 2 - 1) * range; }

    const Chord& ChordAt(int bar, double at) const {
        auto& chords = _section->Chords[bar];
        // Chords share the bar equally: with 4 beats and 2 chords, beat 2 gives index 1. The small
        // addition keeps a rounded-down position from landing in the chord before. A bar needs at
        // least one chord.
        return chords[std::min(chords.size() - 1, size_t(at / _track.Beats * double(chords.size()) + 1e-6))];
    }

    void Add(double at, double length, int pitch, double loud = 1, double late = 0) {
        double whole = std::floor(at + 1e-6), part = at - whole;
        // Only exact half beats swing: with Swing 0.6, a note at 2.5 moves to 2.6.
        if (std::fabs(part - 0.5) < 1e-6) part = _track.Swing;
        double accent = part > 0.01 ? 0.86 : whole == 0 ? 1.0 : 0.93;
        // The first beat of a section isn't shifted, so its parts begin together.
        double uneven = at == 0 && _bar == 0 ? 0 : Around(0.004 * sampleRate);
        double beat = _score.BeatLength;
        long start = long(((_score.Bars + _bar) * _track.Beats + whole + part) * beat + late + uneven);
        int velocity = std::clamp(int(_part->Velocity * accent * loud + Around(4)), 1, 127);
        // Sounding for 97% of the length leaves a small gap before the next note.
        _score.Notes.push_back(
            {std::max(0L, start), start + long(length * beat * 0.97), _part->Channel, pitch, velocity});
    }

    void PlayLine(const Track::Line& line) {
        AtLine(line.Number);
        _part = &_track.Parts.at(line.Part);
        int bars = int(_section->Chords.size()), written = int(line.Bars.size());
        if (!line.Figure && written != bars)
            Fail(std::to_string(written) + " bars of notes over " + std::to_string(bars) + " bars of chords",
                 "write as many bars of notes");
        for (_bar = 0; _bar < bars; _bar++) {
            // A figure repeats: 2 bars of it over 5 bars of chords play as 1 2 1 2 1.
            if (line.Figure) PlayFigure(line.Part, line.Bars[_bar % written]);
            else PlayNotes(line.Bars[_bar]);
        }
    }

    // A4+C5:1.5 are two notes for one and a half beats, - is a rest.
    void PlayNotes(const std::vector<std::string>& words) {
        double at = 0;
        for (auto& word : words) {
            size_t colon = word.find(':');
            double length = colon == word.npos ? 1 : ToNumber(word.substr(colon + 1));
            for (auto& note : Split(word.substr(0, colon), '+'))
                if (note != "-") AddTune(at, length, ToPitch(note));
            at += length;
        }
        if (std::fabs(at - _track.Beats) > 1e-6)
            Fail("bar " + std::to_string(_bar + 1) + " lasts " + std::to_string(at) + " beats",
                 "make it " + std::to_string(_track.Beats));
    }

    void AddTune(double at, double length, int pitch) {
        Add(at, length, pitch);
        _score.Notes.back().Tune = true;
        // Half a beat at beat 1 isn't counted, but a whole beat there is, and so is any note at
        // beat 2.
        if (std::fmod(at, 2) >= 0.01 && length < 1) return; // short notes off the strong beats aren't accented
        _score.Weighty++;
        _score.ChordTones += ChordAt(_bar, at).Has(pitch);
    }

    std::vector<Step> Steps(const std::vector<std::string>& words) const { // the letters of a word share a beat
        if (int(words.size()) != _track.Beats)
            Fail("the figure has " + std::to_string(words.size()) + " words", "write one for each beat");
        std::vector<Step> steps;
        // The word x.x on beat 1 gives steps at 1, 1.33 and 1.67.
        for (size_t beat = 0; beat < words.size(); beat++)
            for (size_t i = 0; i < words[beat].size(); i++)
                steps.push_back({words[beat][i], double(beat) + double(i) / double(words[beat].size())});
        // The addresses are compared, so the same chord written twice in a bar also counts as a
        // change. With two chords in four beats, x . . . becomes x . x . here.
        for (size_t i = 1; i < steps.size(); i++) // a step that is held is played again when the chord changes
            if (steps[i].Letter == '.' && &ChordAt(_bar, steps[i].At) != &ChordAt(_bar, steps[i - 1].At)) {
                // Goes back to the letter being held. If that is a rest, the step becomes a rest,
                // and if the bar opens with dots, it stays a dot.
                size_t struck = i;
                while (struck && steps[struck].Letter == '.') struck--;
                steps[i].Letter = steps[struck].Letter;
            }
        return steps;
    }

    void PlayFigure(const std::string& part, const std::vector<std::string>& words) {
        auto steps = Steps(words);
        for (size_t i = 0; i < steps.size(); i++) {
            // Bars are handled one at a time, so a dot that opens a bar doesn't prolong the note
            // of the bar before.
            if (steps[i].Letter == '.' || steps[i].Letter == '-') continue;
            size_t end = i + 1;
            while (end < steps.size() && steps[end].Letter == '.') end++;
            double length = (end < steps.size() ? steps[end].At : _track.Beats) - steps[i].At;
            // Bass letters are tried first, and what PlayBass refuses goes to PlayChord. The
            // voicing is kept by part name, so it carries over between bars and sections.
            if (IsDrumKit(_part->Instrument)) PlayDrum(steps[i], length);
            else if (!PlayBass(steps[i], length)) PlayChord(steps[i], length, _voicings[part]);
        }
    }

    void PlayDrum(const Step& step, double length) {
        auto drum = drums.find(step.Letter);
        if (drum == drums.end())
            Fail(std::string("unknown drum \"") + step.Letter + "\"", "use one of k i s c h H r t m w g a");
        Add(step.At, length, drum->second);
    }

    bool PlayBass(const Step& step, double length) { // root, fifth, octave
        auto& chord = ChordAt(_bar, step.At);
        int root = 36 + chord.Bass;
        // Keeps the root at 44 or below: a Bass of 9 gives 45, which becomes 33.
        if (root > 44) root -= 12;
        if (step.Letter == 'b') Add(step.At, length, root);
        else if (step.Letter == 'f') Add(step.At, length, root + (chord.Has(chord.Bass + 7) ? 7 : 12), 0.9);
        else if (step.Letter == 'o') Add(step.At, length, root + 12, 0.9);
        else return false;
        return true;
    }

    void PlayChord(const Step& step, double length, Voicing& voicing) { // x plays the whole chord, 1 to 8 single voices
        auto& chord = ChordAt(_bar, step.At);
        auto& pitches = voicing.Pitches;
        // Voices is also given the previous pitches, and runs only when the chord's name changes.
        if (voicing.Chord != chord.Name) pitches = Voices(chord, _part->Centre, pitches);
        voicing.Chord = chord.Name;
        // Characters below 1 wrap around to a huge number and so fail the test for 8 voices. With
        // 4 pitches, step 5 is voice 4, the first pitch an octave higher.
        size_t count = pitches.size(), voice = size_t(step.Letter - '1');
        if (step.Letter == 'x') {
            // Each voice enters 7 ms after the one before, and the last is the loudest.
            for (size_t i = 0; i < count; i++)
                Add(step.At, length, pitches[i], i + 1 == count ? 1 : 0.88, double(i) * 0.007 * sampleRate);
        } else if (voice < 8) Add(step.At, length, pitches[voice % count] + 12 * int(voice / count));
        else Fail(std::string("unknown step \"") + step.Letter + "\"", "use x, 1 to 8, b, f, o, . or -");
    }

    const Track& _track;
    const Track::Section* _section = nullptr;
    const Track::Part* _part = nullptr;
    int _bar = 0; // the bar's number in the section
    std::mt19937 _random{7};
    std::map<std::string, Voicing> _voicings;
    Score _score;
};

} // namespace

Score Compose(const Track& track) { return Composer(track).Run(); }
