#pragma once
#include "tools/sound/Sound.h"
#include <string>

// Equal sounds give equal bytes. Quality goes from 0 to 1. With one channel, only the left side is written.
void WriteOgg(const std::string& path, const Sound& sound, int channels, float quality);
Sound ReadOgg(const std::string& path);
