#pragma once
#include <string>

// Finds what would be missing from a picture without a word: SVG leaves out whatever it doesn't understand. Throws a
// runtime_error that names the first mistake.
void CheckDrawing(const std::string& svg);
