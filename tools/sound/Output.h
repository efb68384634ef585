#pragma once
#include "tools/sound/Sound.h"
#include <string>

struct Wanted {
    std::string Name;
    double Loudness;
    bool Music = false;
    bool Loops = false;
};

// Where the finished files go, with a table of what was measured.
struct Output {
    std::string Folder;
    std::string Table;

    // Brings the sound to its loudness, writes it, reads it back and checks what the player will hear.
    void Publish(Sound& sound, const Wanted& wanted);
};
