#pragma once
#include <string>

// Colours are written as "#RRGGBB" or "#RGB".
std::string MixColours(const std::string& a, const std::string& b, double amount);
// A darker, deeper colour of the same hue, for the shade on soft bodies. Yellow turns a little towards orange, as on
// gold.
std::string DeepColour(const std::string& colour, double amount);
