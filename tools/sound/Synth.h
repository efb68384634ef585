#pragma once
#include "tools/sound/Sound.h"
#include <fluidsynth.h>
#include <string>

struct Note {
    long Start, End; // samples
    int Channel, Pitch, Velocity;
    bool Tune = false;
};

// Plays sampled instruments. One for each file: what was played before leaves traces in its room.
class Synth {
public:
    static constexpr long Block = 64; // notes start on multiples of so many samples

    explicit Synth(const std::string& soundFont);
    Synth(const Synth&) = delete;
    ~Synth();

    void Choose(int channel, const std::string& instrument, int pan, int reverb);
    void SetRoom(double size, double damping, double level);
    Sound Render(const std::vector<Note>& notes, long length);
    void Silence(int channel, long length); // lets what still rings die away

private:
    fluid_settings_t* _settings;
    fluid_synth_t* _synth;
    int _font;
};

bool IsDrumKit(const std::string& instrument);
