#pragma once
#include "tools/sound/Sound.h"
#include <fluidsynth.h>
#include <string>

struct Note {
    long Start, End; // in samples
    int Channel, Pitch, Velocity;
    bool Tune = false;
};

// Plays sampled instruments. Each file needs a new Synth, because the echo of earlier notes stays in it.
class Synth {
public:
    static constexpr long Block = 64; // samples; notes start on multiples of it

    explicit Synth(const std::string& soundFont);
    Synth(const Synth&) = delete;
    ~Synth();

    void Choose(int channel, const std::string& instrument, int pan, int reverb);
    void SetRoom(double size, double damping, double level);
    Sound Render(const std::vector<Note>& notes, long length);
    void Silence(int channel, long length); // lets the last notes die away

private:
    fluid_settings_t* _settings;
    fluid_synth_t* _synth;
    int _font;
};

bool IsDrumKit(const std::string& instrument);
