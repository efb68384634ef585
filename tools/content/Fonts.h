#pragma once
#include "tools/content/Files.h"

// Fetches the typefaces named in content/fonts/package.json. Another one stands in while they can't be had.
void BuildFonts(const fs::path& content, const fs::path& out, const fs::path& cache);
