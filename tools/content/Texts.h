#pragma once
#include "tools/content/Files.h"

// Checks the texts that the game reads unchanged (sheets, values, templates, scenes, texts) and adds them to `made`. If
// a text can't be read at all, the copy from the last build stays in use. It is also added to the folder "last-good".
// The game reads it there, and not the source, until the source is saved again.
void BuildTexts(const fs::path& content, const fs::path& last, FileSet& made);
