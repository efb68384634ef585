#pragma once
#include "tools/content/Files.h"

// Fetches the typefaces named in content/fonts/package.json. False when they can't be had now: another one stands in.
bool BuildFonts(const fs::path& content, const fs::path& out, const fs::path& cache);
