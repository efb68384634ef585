#pragma once
#include "tools/content/Files.h"

// Checks the texts that the game reads unchanged (sheets, values, templates, scenes, texts) and adds them to `made`. Of
// a text that can't be read at all, the copy from the last build stays in use.
void BuildTexts(const fs::path& content, const fs::path& last, FileSet& made);
