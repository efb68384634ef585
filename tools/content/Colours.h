#pragma once
#include <string>

// Colours are written as "#RRGGBB" or "#RGB".
std::string MixColours(const std::string& a, const std::string& b, double amount);
// Deeper in the same hue: the shade on a soft body. Yellows lean towards orange, as gold does.
std::string DeepColour(const std::string& colour, double amount);
