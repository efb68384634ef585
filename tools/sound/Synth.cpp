/*
 * Turns lists of notes into stereo samples with FluidSynth. Notes become begin and end events
 * sorted by time, and before each block the events that are due go to the synthesizer. Choose
 * gives a channel its instrument and has to come before that channel's notes are rendered.
 * Sounding notes and reverb stay in the synthesizer between calls, so each Render continues from
 * the state that the last one left.
 */
#include "tools/sound/Synth.h"
#include "tools/sound/Text.h"
#include <algorithm>
#include <map>

namespace {

struct Program { // numbers of General MIDI
    int Bank, Number;
};
// SoundFonts keep their percussion kits in bank 128, so the bank alone tells a kit from a melodic
// instrument.
constexpr int drumBank = 128;

const std::map<std::string, Program> instruments = {
    {"piano", {0, 0}},      {"rhodes", {0, 4}},      {"celesta", {0, 8}},    {"glockenspiel", {0, 9}},
    {"musicbox", {0, 10}},  {"vibraphone", {0, 11}}, {"marimba", {0, 12}},   {"xylophone", {0, 13}},
    {"bells", {0, 14}},     {"guitar", {0, 24}},     {"harmonics", {0, 31}}, {"bass", {0, 32}},
    {"pizzicato", {0, 45}}, {"harp", {0, 46}},       {"strings", {0, 49}},   {"choir", {0, 52}},
    {"brass", {0, 61}},     {"clarinet", {0, 71}},   {"flute", {0, 73}},     {"pad", {0, 89}},
    {"kalimba", {0, 108}},  {"woodblock", {0, 115}}, {"kit", {drumBank, 0}}, {"brushes", {drumBank, 40}}};

const Program& Find(const std::string& instrument) {
    auto found = instruments.find(instrument);
    if (found != instruments.end()) return found->second;
    std::string known;
    for (auto& [name, program] : instruments) known += " " + name;
    Fail("unknown instrument \"" + instrument + "\"", "use one of" + known);
}

struct Moment {
    long At;
    bool Begins;
    // Compares At first, then Begins, where false comes before true. When a pitch is repeated
    // without a gap, its end must arrive first, or it would stop the new note.
    auto operator<=>(const Moment&) const = default; // notes end before others start
};

std::multimap<Moment, const Note*> InOrder(const std::vector<Note>& notes) {
    std::multimap<Moment, const Note*> events;
    for (auto& note : notes) {
        events.insert({{note.Start, true}, &note});
        // Each note lasts at least one block: one from 100 to 110 ends at 164. With equal times
        // the end would sort before its own start and the note would never stop.
        events.insert({{std::max(note.End, note.Start + Synth::Block), false}, &note});
    }
    return events;
}

} // namespace

bool IsDrumKit(const std::string& instrument) { return Find(instrument).Bank == drumBank; }

Synth::Synth(const std::string& soundFont) : _settings(new_fluid_settings()) {
    fluid_settings_setnum(_settings, "synth.sample-rate", sampleRate);
    fluid_settings_setnum(_settings, "synth.gain", 0.4);
    fluid_settings_setint(_settings, "synth.chorus.active", 0); // its waves don't repeat with the loop
    fluid_settings_setint(_settings, "synth.polyphony", 512);
    fluid_settings_setint(_settings, "synth.midi-channels", 32);
    fluid_settings_setint(_settings, "synth.dynamic-sample-loading", 1);
    _synth = new_fluid_synth(_settings);
    _font = fluid_synth_sfload(_synth, soundFont.c_str(), 1);
    if (_font < 0)
        throw std::runtime_error("cannot read the instruments in " + soundFont +
                                 "; install the package fluid-soundfont-gm");
}

Synth::~Synth() {
    // The synthesizer was made from the settings, so it has to go first.
    delete_fluid_synth(_synth);
    delete_fluid_settings(_settings);
}

void Synth::Choose(int channel, const std::string& instrument, int pan, int reverb) {
    auto& program = Find(instrument);
    fluid_synth_program_select(_synth, channel, _font, program.Bank, program.Number);
    // These are the MIDI controller numbers for volume, pan and reverb send. A pan of 64 is the
    // centre.
    constexpr int volume = 7, side = 10, room = 91;
    fluid_synth_cc(_synth, channel, volume, 100);
    fluid_synth_cc(_synth, channel, side, pan);
    fluid_synth_cc(_synth, channel, room, reverb);
}

void Synth::SetRoom(double size, double damping, double level) {
    // The group -1 addresses all effect groups.
    fluid_synth_set_reverb_group_roomsize(_synth, -1, size);
    fluid_synth_set_reverb_group_damp(_synth, -1, damping);
    fluid_synth_set_reverb_group_level(_synth, -1, level);
}

Sound Synth::Render(const std::vector<Note>& notes, long length) {
    auto events = InOrder(notes);
    auto next = events.begin();
    // Rounded up to whole blocks, so the result can be longer than asked: 100 samples become 128.
    Sound sound((length + Block - 1) / Block * Block);
    for (long at = 0; at < long(sound.Size()); at += Block) {
        // An event takes effect at the first block that starts at or after it: one at 100 is sent
        // at 128.
        for (; next != events.end() && next->first.At <= at; ++next) {
            const Note& note = *next->second;
            if (next->first.Begins) fluid_synth_noteon(_synth, note.Channel, note.Pitch, note.Velocity);
            else fluid_synth_noteoff(_synth, note.Channel, note.Pitch);
        }
        fluid_synth_write_float(_synth, Block, &sound.Left[at], 0, 1, &sound.Right[at], 0, 1);
    }
    return sound;
}

void Synth::Silence(int channel, long length) {
    fluid_synth_all_sounds_off(_synth, channel);
    // The result is dropped. Rendering only moves the synthesizer on, so that the reverb fades
    // before the next part is played.
    Render({}, length);
}
