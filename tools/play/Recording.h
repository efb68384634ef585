#pragma once
#include "engine/sound/SoundPlayer.h"
#include <fstream>

// Records the sound of a play as a WAV file. FILE.txt lists the second at which each sound began.
class Recording {
public:
    Recording(const std::string& file, SoundPlayer& sounds);
    void Frame(); // records the next 1/60 s

private:
    SoundPlayer& _sounds;
    std::ofstream _wave, _names;
    int64_t _frames = 0;
};
