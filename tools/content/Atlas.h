#pragma once
#include "tools/content/Drawing.h"

// Draws what changed, packs each group into pages and writes them with their index. Names what is there twice.
void BuildAtlases(const std::vector<Picture>& pictures, const fs::path& folder, const fs::path& labels);
