#pragma once
#include "tools/sound/Sound.h"
#include <string>

// Equal sounds give equal bytes. Quality goes from 0 to 1; one channel takes the left side.
void WriteOgg(const std::string& path, const Sound& sound, int channels, float quality);
Sound ReadOgg(const std::string& path);
