#pragma once
#include "tools/content/Drawing.h"

// Draws the pictures that have changed and packs each group into pages. Adds the pages, their list and the bundles to
// `made`. Reports names that two pictures have.
void BuildAtlases(const std::vector<Picture>& pictures, const fs::path& labels, FileSet& made);
