#pragma once
#include <string>

// SVG silently leaves out everything that it doesn't understand. Throws a runtime_error that names the first such
// mistake.
void CheckDrawing(const std::string& svg);
