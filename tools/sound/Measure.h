#pragma once
#include "tools/sound/Sound.h"

// Loudness in LUFS (ITU-R BS.1770): the mean of a piece of music without its silences, and the loudest 400 ms of an
// effect.
double MusicLoudness(const Sound& sound);
double EffectLoudness(const Sound& sound);
double TruePeak(const Sound& sound); // in dB, including peaks between the samples
// How sharply the wave bends at the seam of a loop, compared with the ms around it. Above 1, players hear a click.
double SeamClick(const Sound& sound);

void LiftHighs(Sound& sound, double corner, double decibel); // makes everything above the corner frequency louder
