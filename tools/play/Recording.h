#pragma once
#include "engine/sound/SoundPlayer.h"
#include <fstream>

// What a play sounds like, as a WAV file; beside it FILE.txt tells the second at which each sound began.
class Recording {
public:
    Recording(const std::string& file, SoundPlayer& sounds);
    void Frame(); // 1/60 s of it

private:
    SoundPlayer& _sounds;
    std::ofstream _wave, _names;
    int64_t _frames = 0;
};
