#pragma once
#include "tools/sound/Sound.h"
#include <string>

struct Wanted {
    std::string Name;
    double Loudness;
    bool Music = false;
    bool Loops = false;
};

// The folder for the finished files, and a table of their measured values.
struct Output {
    std::string Folder;
    std::string Table;

    // Sets the sound's loudness, writes the file, reads it back and checks what players will hear.
    void Publish(Sound& sound, const Wanted& wanted);
};
