#include "tools/sound/Track.h"
#include "tools/sound/Measure.h"
#include "tools/sound/Text.h"
#include <algorithm>
#include <cmath>

static bool Clash(const Note& high, const Note& low, double beatLength) {
    int distance = high.Pitch - low.Pitch;
    double together = double(std::min(high.End, low.End) - std::max(high.Start, low.Start));
    return (distance == 13 || distance == 25) && low.Pitch >= 48 && together > beatLength * 0.45;
}

// The only clash that always sounds wrong is a note a minor ninth below the tune.
static void CheckClashes(const Track& track, const Score& score) {
    for (auto& high : score.Notes)
        for (auto& low : score.Notes) {
            if (!high.Tune || !Clash(high, low, score.BeatLength)) continue;
            for (auto& [name, part] : track.Parts) {
                if (part.Channel != low.Channel || IsDrumKit(part.Instrument)) continue;
                int bar = int((double(high.Start) / score.BeatLength + 0.05) / track.Beats) + 1;
                Report(Print("bar %d: %s has a minor ninth under the tune", bar, name.c_str()),
                       "change the note, or the chord to one ending in 69 or m7");
            }
        }
}

// Plays one part twice, with the loudness that its text asks for.
static Sound RenderPart(Synth& synth, const Score& score, const std::string& name, const Track::Part& part,
                        long length) {
    std::vector<Note> twice;
    for (long round = 0; round < 2; round++)
        for (Note note : score.Notes) {
            if (note.Channel != part.Channel) continue;
            note.Start += round * length;
            note.End += round * length;
            twice.push_back(note);
        }
    if (twice.empty()) Fail("part " + name + " never plays", "give it notes or remove it");
    Sound sound = synth.Render(twice, 2 * length);
    sound.Scale(FromDecibel(part.Level - 20 - MusicLoudness(sound)));
    synth.Silence(part.Channel, 4 * sampleRate);
    return sound;
}

// Keeps the second of two rounds. It begins with the echo of the first, so its end fits its beginning. The last 40 ms
// lead exactly into the first sample. The attack of the first notes hides what the encoder changes at the ends of a
// file.
static Sound SecondRound(const Sound& both) {
    Sound loop(both.Size() / 2);
    long length = long(loop.Size()), blend = sampleRate / 25;
    for (long i = 0; i < length; i++) {
        double t = i < length - blend ? 0 : double(i - (length - blend) + 1) / double(blend);
        loop.Left[i] = float(both.Left[length + i] * (1 - t) + both.Left[i] * t);
        loop.Right[i] = float(both.Right[length + i] * (1 - t) + both.Right[i] * t);
    }
    for (auto* side : {&loop.Left, &loop.Right}) std::ranges::rotate(*side, side->begin() + sampleRate / 250);
    return loop;
}

void BuildTrack(Synth& synth, const std::string& path, Output& output) {
    Track track = ReadTrack(path);
    Score score = Compose(track);
    AtLine(track.Number);
    CheckClashes(track, score);
    for (auto& [name, part] : track.Parts) synth.Choose(part.Channel, part.Instrument, part.Pan, part.Reverb);
    synth.SetRoom(0.75, 0.35, 0.6);
    long length = std::lround(score.Bars * track.Beats * score.BeatLength / Synth::Block) * Synth::Block;
    Sound both(2 * length);
    for (auto& [name, part] : track.Parts) both.Add(RenderPart(synth, score, name, part, length));
    if (track.Bright != 0) LiftHighs(both, 1800, track.Bright);
    Sound loop = SecondRound(both);
    output.Publish(loop, {track.Name, track.Loudness, true, true});
    output.Table += Print("  %d bars, %zu notes, %d of %d accented notes of the tune are chord tones\n", score.Bars,
                          score.Notes.size(), score.ChordTones, score.Weighty);
}
