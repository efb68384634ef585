#pragma once
#include "tools/content/Files.h"

// Adds the typefaces named in content/fonts/package.json to `made`. They are fetched into the folder `aside`, which is
// deleted afterwards. False if that fails: then another typeface stands in.
bool BuildFonts(const fs::path& content, const fs::path& aside, FileSet& made);
