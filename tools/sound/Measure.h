#pragma once
#include "tools/sound/Sound.h"

// Loudness in LUFS (ITU-R BS.1770): of a piece of music the mean without its silences, of an effect the loudest 400 ms.
double MusicLoudness(const Sound& sound);
double EffectLoudness(const Sound& sound);
double TruePeak(const Sound& sound); // in dB, between the samples too
// How sharply the wave bends where the end meets the beginning, against the few ms around: above 1 a click is heard.
double SeamClick(const Sound& sound);

void LiftHighs(Sound& sound, double corner, double decibel); // everything above the corner frequency
