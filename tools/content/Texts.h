#pragma once
#include "tools/content/Files.h"

// Checks the texts that the game reads unchanged (sheets, values, templates, scenes, texts) and adds them to `made`.
void BuildTexts(const fs::path& content, FileSet& made);
