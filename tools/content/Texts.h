#pragma once
#include "tools/content/Files.h"

// Checks what the game reads as it stands (sheets, values, templates, scenes, texts) and copies it.
void BuildTexts(const fs::path& content, const fs::path& out);
