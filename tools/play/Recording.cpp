#include "tools/play/Recording.h"

constexpr int pairsInFrame = SoundRate / 60;

template <class T> static void Put(std::ofstream& out, T value) {
    out.write(reinterpret_cast<const char*>(&value), sizeof value);
}

Recording::Recording(const std::string& file, SoundPlayer& sounds)
    : _sounds(sounds), _wave(file, std::ios::binary), _names(file + ".txt") {
    constexpr uint32_t endless = 0x7fffffff; // programs then read to the end of the file
    _wave << "RIFF";
    Put(_wave, endless);
    _wave << "WAVEfmt ";
    Put(_wave, uint32_t(16));
    Put(_wave, uint16_t(1)); // format: integers
    Put(_wave, uint16_t(2)); // channels: left and right
    Put(_wave, uint32_t(SoundRate));
    Put(_wave, uint32_t(SoundRate * 4));
    Put(_wave, uint16_t(4));
    Put(_wave, uint16_t(16));
    _wave << "data";
    Put(_wave, endless);
    _sounds.Began = [this](const std::string& name) { _names << double(_frames) / 60 << " " << name << "\n"; };
}

void Recording::Frame() {
    float samples[2 * pairsInFrame];
    _sounds.Mix(samples);
    for (float sample : samples) Put(_wave, int16_t(std::lround(sample * 32767)));
    _frames++;
}
